namespace Ostrevia.Game;

/// <summary>Opens the friends window for a player whose level is high enough.</summary>
public sealed class FriendsWindowController(
    IPlayerData player,
    IWindowQueueController windows,
    IMessageService messages,
    ILocalizationService texts,
    IPlayerLevelDispatcher levels,
    IFriendsSystem friends,
    Func<FriendsWindowModel> makeModel)
{
    public void Activate()
    {
        messages.AddListener<OpenFriendWindowMessage>(message => ShowWindow(model => model.ShowTab(message.Tab)));
        messages.AddListener<OpenFriendWindowOnFriendMessage>(message => ShowWindow(model => model.ShowFriend(message.FriendInfo)));

        // The lists are fetched as soon as the player reaches the level for friends, so that he sees the first friends at once.
        levels.OnLevelChanged += level =>
        {
            if (level == FriendsConst.FIRST_LEVEL) friends.FriendsData.NextFriendListUpdateTime = 0;
        };
    }

    void ShowWindow(Action<FriendsWindowModel> prepare)
    {
        if (player.CurrentLevel < FriendsConst.FIRST_LEVEL)
        {
            messages.TellNeededLevel(texts, FriendsConst.FIRST_LEVEL);
            return;
        }

        var model = makeModel();
        prepare(model);
        windows.Show<FriendsWindow, FriendsWindowModel, FriendsWindowViewModel>(model, WindowPlace.InTurn);
    }
}

public static class FriendsWindowControllerRegister
{
    public static void AddFriendsWindowController(this ServicesSystem services)
    {
        services.Add(services.New<FriendsResourcePanelBuilder>());
        services.New<FriendsWindowController>().Activate();
        services.AddWindow<OpenLoyaltyWindowMessage, LoyaltyWindow, LoyaltyWindowModel, LoyaltyWindowViewModel>();
        services.AddWindow<FriendLoyaltyWindowMessage, FriendLoyaltyWindow, FriendLoyaltyWindowModel, FriendLoyaltyWindowViewModel>();
    }
}
