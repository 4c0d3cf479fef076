#pragma once

#include <vector>

#include "shop/offers/IOffer.h"

namespace game {

/// What all kinds of offers have in common.
class BaseOffer : public Owner, public IOffer {
 public:
    const Shared<BaseOfferSaveData>& GetSaveData() const final { return _saved; }
    bool IsActive() const final;
    void ActivateOffer() final;
    void DeactivateOffer() final { _saved->Deactivated = true; }
    void Tick() override {}

 protected:
    explicit BaseOffer(Shared<BaseOfferSaveData> saved) : _saved(std::move(saved)) {}

    /// Has the player pay. Once that has happened, `give` gives what was bought; then everybody hears of it.
    void Pay(const OfferPrice& price, Callback<> give);
    /// Unless the product that was paid with has done so already.
    static void Credit(const std::vector<OfferItem>& items, const OfferPrice& price);

    virtual bool IsSoldOut() const { return false; }
    /// A new run begins.
    virtual void Refill() {}

 private:
    Shared<BaseOfferSaveData> _saved;
};

/// The base of the four kinds, with what the authors say of one and what is saved of it.
template <class Data, class SaveData, class Base = BaseOffer>
class Offer : public Base {
 public:
    const Data& OfferData() const override { return *_data; }
    const SaveData& Saved() const { return static_cast<const SaveData&>(*this->GetSaveData()); }

 protected:
    /// Goes on with what an earlier game saved, if the offer was there, and of the same kind.
    Offer(Shared<const Data> data, const Shared<BaseOfferSaveData>& saved)
        : Base(saved.As<SaveData>() ? saved : MakeShared<SaveData>()),
          _data(std::move(data)),
          _isNew(this->GetSaveData() != saved) {
        this->GetSaveData()->OfferId = _data->OfferId();
        this->GetSaveData()->OfferType = _data->OfferType();
    }

    SaveData& Record() { return static_cast<SaveData&>(*this->GetSaveData()); }
    bool IsNew() const { return _isNew; }

 private:
    Shared<const Data> _data;
    bool _isNew;
};

}  // namespace game
