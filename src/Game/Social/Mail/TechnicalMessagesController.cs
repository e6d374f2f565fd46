namespace Ostrevia.Game;

public interface ITechnicalMessagesController
{
    /// <summary>Takes the messages for the player out of the answer to a save.</summary>
    void UpdateMessages(Dictionary<string, object?>? reply);
}

public sealed class StandInMessages : ITechnicalMessagesController
{
    public void UpdateMessages(Dictionary<string, object?>? reply) { }
}

public static class TechnicalMessagesControllerRegister
{
    public static void AddTechnicalMessagesController(this ServicesSystem services) => services.Add<ITechnicalMessagesController, StandInMessages>();
}
