namespace Ostrevia.Game;

/// <summary>
/// Saves the game before the player leaves, except during a lesson. If the game could not be saved, the player is asked whether he wants to
/// leave nevertheless.
/// </summary>
public sealed class QuitQuestion(
    Stage stage, IMainScene scene, GameState state, TimeStorageV1 time, IGameLogic gameLogic, ISaveService saveService, ILocalizationService texts)
{
    static readonly TimeSpan LongestSave = TimeSpan.FromSeconds(10);

    public async Task<bool> MayQuit()
    {
        if (await TrySave()) return true;
        var quit = new NoticeButton(texts.Localize("btn_quit"), ButtonColour.White);
        var stay = new NoticeButton(texts.Localize(GameConst.BTN_CANCEL), ButtonColour.Blue);
        return await scene.GameLoader.Ask(new(texts.Localize("text_exit_unsaved_inquiry"), quit, stay)) == quit;
    }

    async Task<bool> TrySave()
    {
        if (!state.TutorialLeads)
        {
            // The time of leaving must be saved, so there is always something to save. A full or broken disk is then noticed while the player
            // can still stay.
            time.SetDirty();
            gameLogic.SaveGame();
        }

        try
        {
            await saveService.Saving.WaitAsync(LongestSave, stage.Clock);
            return !saveService.HasFailed;
        }
        catch (TimeoutException)
        {
            return false;
        }
    }
}
