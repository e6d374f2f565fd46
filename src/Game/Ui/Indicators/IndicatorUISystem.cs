namespace Ostrevia.Game;

public interface IIndicatorUISystem
{
    /// <summary>Finds the model of a badge. The result is the same object each time.</summary>
    IndicatorModel GetModel(IndicatorID id);
}

public sealed class IndicatorUISystem(IIndicatorSystem system) : IIndicatorUISystem
{
    readonly Dictionary<IndicatorID, IndicatorModel> _models = [];

    public IndicatorModel GetModel(IndicatorID id) => _models.TryGetValue(id, out var model) ? model : _models[id] = new(id, system);
}

public static partial class IndicatorsInstaller
{
    public static void AddIndicatorsUI(this ServicesSystem services) => services.Add<IIndicatorUISystem, IndicatorUISystem>();
}
