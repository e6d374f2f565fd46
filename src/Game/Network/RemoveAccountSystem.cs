namespace Ostrevia.Game;

public interface IRemoveAccountSystem
{
    /// <summary>
    /// Tells the player that the account will be removed. The task ends when he wants to play nevertheless. If the account is already gone, the
    /// task never ends.
    /// </summary>
    Task BlockLoading(int secondsLeft);

    // Nothing in the game uses the method below.

    /// <summary>Asks the player whether the account shall be removed, and then tells the server.</summary>
    void RemoveAccount();
}

public sealed class RemoveAccountSystem(
    INetworkSystem network,
    IMessageService messages,
    ILocalizationService texts,
    SettingsStore settings,
    GameState state,
    GameLoader screen,
    Stage stage) : IRemoveAccountSystem
{
    public void RemoveAccount() => messages.SendMessage(new TwoButtonsAttentionPopupMessage(
        texts.Localize("text_logout_apple_confirmation"),
        new(texts.Localize("btn_delete_account"), AskServer) { ButtonBackground = ButtonColour.Red },
        new(texts.Localize(GameConst.BTN_CANCEL)) { ButtonBackground = ButtonColour.White },
        "confirm_remove_account"));

    public async Task BlockLoading(int secondsLeft)
    {
        if (secondsLeft <= 0)
        {
            await Leave("account_was_removed");
            return;
        }

        string text = $"{texts.Localize("text_deleting_process")}\n{texts.Localize("text_time_left")} {texts.LocalizeTime(secondsLeft)}";
        await screen.Ask(new(text, new NoticeButton(texts.Localize(GameConst.BTN_CONTINUE_ANYWAY), ButtonColour.Orange)));
    }

    void AskServer() => network.Schedule(CmdRemoveAccount.Command(new NetResultHandler(
        _ => BlockGame(),
        _ => messages.SendMessage(new OkPopupMessage(texts.Localize("text_account_not_removed"))))));

    /// <summary>Stops all saving, both here and on the server.</summary>
    void BlockGame()
    {
        state.AccountIsRemoved = true;
        state.SaveNumber = 0;
        settings.Set(GameConst.SAVE_NUMBER, 0);
        settings.Save();
        screen.Show(withProgress: false);
        Leave("text_logout_done").Forget();
    }

    /// <summary>Shows a message after which the player can only leave the game.</summary>
    async Task Leave(string textKey)
    {
        await screen.Ask(new(texts.Localize(textKey), new NoticeButton(texts.Localize("btn_quit"), ButtonColour.Orange)));
        stage.Quit().Forget();
        await new TaskCompletionSource().Task;
    }
}

public static class RemoveAccountSystemInstaller
{
    public static void AddRemoveAccountSystem(this ServicesSystem services) => services.Add<IRemoveAccountSystem>(
        services.New<RemoveAccountSystem>(services.Get<IMainScene>().GameLoader));
}
