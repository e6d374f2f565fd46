namespace Ostrevia.Game;

/// <summary>Lets the guide talk about a certain window. The step is skipped when that window does not appear.</summary>
public class WindowDialogStep<TModel>(ServiceContainer service, string stepName, string key, DialogService.DialogCharacterPosition position)
    : BaseTutorialStep(service, stepName) where TModel : WindowModel
{
    const float SecondsForWindow = 3;

    float _waited;

    protected override void DoUpdate()
    {
        if (WaitsForPlayer) return;
        if (Service.WindowQueueController.TopWindow is { } top && top.GetModel() is TModel model && top.GetView() is { IsWindowVisible.Value: true } view)
        {
            SayAndFinish(key, position);
            Show(model, view);
            return;
        }

        _waited += DO_UPDATE_DELAY_TIME;
        if (_waited > SecondsForWindow) Finish();
    }

    /// <summary>Marks what the guide talks about.</summary>
    protected virtual void Show(TModel model, WindowView view) { }
}
