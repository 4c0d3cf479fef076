#pragma once

#include "server/Api.h"
#include "server/Patience.h"

namespace server {

/// Gives each request to the handler that its address names, as one transaction: a request that fails leaves
/// nothing behind, and has told nobody anything.
class GameServer {
 public:
    explicit GameServer(const Options& options);

    /// Never throws: what goes wrong is an answer too.
    Answer Handle(const HttpRequest& http);
    /// Only saves of players may. Of anything else one player could send so much that the disk is full.
    bool MayBeLong(const HttpRequest& head);
    /// Takes what a game says on its line: first of all whose it is. False when that is not to be heard.
    /// Never throws, either.
    bool Hear(const std::shared_ptr<Line>& line, const std::string& text);

 private:
    template <class Work>
    auto AsOne(const Work& work);
    Answer Dispatch(const Request& request);
    bool LosesAnswerTo(const Request& request);

    Desk _desk;
    Patience _patience;
};

}  // namespace server
