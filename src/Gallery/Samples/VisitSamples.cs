/*
 * Shows visits to other players' cities.
 */
namespace Ostrevia.Gallery;

static class VisitSamples
{
    [Sample]
    static void Guide(PlayedGame game) => game.Visit(1);

    [Sample]
    static void FriendWithGift(PlayedGame game)
    {
        Meet(game).Visit(2001);
        game.Press("btn_gift");
    }

    [Sample]
    static void Requester(PlayedGame game) => Meet(game).Visit(2005);

    static PlayedGame Meet(PlayedGame game)
    {
        game.AtLevel(4).Skip(minutes: 6);
        // A level above 0 tells that the person's profile has been filled in; visiting sooner
        // could show an empty one.
        game.WaitUntil(() => game.Person(2001).ProfileData.Level > 0);
        game.CloseWindows();
        return game;
    }
}
