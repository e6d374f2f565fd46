namespace Ostrevia.Game;

/// <summary>Lets the guide say something. The player's next tap ends the step.</summary>
public class DialogStep(ServiceContainer service, string stepName, string key) : BaseTutorialStep(service, stepName)
{
    protected override void Exec() => SayAndFinish(key);
}
