#pragma once

#include "platform/account/model_base.h"
#include "platform/account/shop_product.h"

namespace Tovani {

/// The product that a shop page offers for a won game.
struct ProductChallengeInfo : ShopProduct {
    bool validity = false;  ///< handed over by the page, the dialog not yet opened for it
    bool playing = false;
    engine::DateTime update_time;
    engine::Text pic;
    RECORD_OF(ShopProduct, validity, playing, update_time, pic)

    static const ProductChallengeInfo* Data();
    static void Update(ProductChallengeInfo product);
    static bool Validity();     ///< fresh for 3 minutes
    static void SetValidity();  ///< its dialog is open
};

/// A game that the server chose, to be won for the product. It's offered for 3 minutes; once started it
/// stays in play until its run ends. One that was won is kept until a server has accepted it.
struct ChallengeUser : ModelBase {
    engine::Text no;
    bool result = false;
    engine::Text card_no;  ///< of the won product
    engine::Text sence;    ///< the game's scene
    engine::Decimal best, target, lucky, random_lucky, score, pass, gem;
    engine::Text name;
    int play = 0, day = 0, play_day = 0, product_id = 0, action = 0;
    engine::Text subject, body;
    bool can = false;
    int chance = 0;
    bool asc = false;  ///< higher wins
    bool validity = false, playing = false;
    engine::DateTime update_time;
    RECORD_OF(ModelBase, no, result, card_no, sence, best, target, lucky, random_lucky, score, pass, gem, name, play,
              day, play_day, product_id, action, subject, body, can, chance, asc, validity, playing, update_time)

    const Game::GameSpec* game() const;  ///< the one that the server chose
    bool isWonBy(const engine::Decimal& value) const;

    static const ChallengeUser* Data();
    // Both only in the game that the server named.
    static bool Validity(const Game::GameSpec& game);  ///< to be offered when the game starts
    static bool Playing(const Game::GameSpec& game);   ///< to be judged at the game over
    static void SetValidity();                         ///< the player has started it
    static void Remove();
    static const ChallengeUser* Open();                ///< one that can still be won: offered and fresh, or in play
    static bool IsOpenIn(const Game::GameSpec& game);  ///< that one is to be won in this game
    static bool Renew();  ///< the player goes to its game: the 3 minutes begin anew, unless they are over

    static std::string_view GetGame();  ///< any title, for the search animation

    /// Asks the server for a game. An accepted one is kept and offered. What was won before is told first.
    static void Register(Callback<ChallengeUser> callback);
    /// The run of the one in play has ended with this value; 0 wins nothing.
    static ChallengeUser End(const engine::Decimal& value);
    /// Tells the result of `End`. The answer's `card_no` is the won product's.
    static void TellResult(const ChallengeUser& result, Callback<ChallengeUser> callback);
    /// Tells the wins that no server has accepted yet, and the player of each that one does. `then` is called at the
    /// end, at once when there are none.
    static void TellUnheard(std::function<void()> then = {});
    /// Reports the result in `score`.
    static void GameOver(ChallengeUser challenge, Callback<ChallengeUser> callback, const char* reporter = nullptr);
};

}  // namespace Tovani
