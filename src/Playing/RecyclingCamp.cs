namespace Ostrevia.Playing;

/// <summary>Starts the recycling days in a played game, and finds their factories.</summary>
public static class RecyclingCamp
{
    public const string Waste = "plastic-waste", Granules = "plastic-granules", Toys = "toy-car", EcoCoins = "eco-coin";

    public static GameEvent RunRecyclingDays(this PlayedGame game, float hours = 159) => game.AtLevel(7).RunEvent("recycling-festival", hours);

    /// <summary>Puts up the camp without its event.</summary>
    public static PlayedGame WithRecyclingCamp(this PlayedGame game)
    {
        game.Do(() => game.Get<IFestivalSquareService>().ActivateFestivalSquare(GameConst.PLASTIC_FESTIVAL_CAMP_ID));
        return game;
    }

    public static GenerationSlotsComponent RecyclingPlant(this PlayedGame game) => game.Component<GenerationSlotsComponent>(game.Building("recycling-plant"));

    public static IdleGenerationComponent ToyFactory(this PlayedGame game) => game.Component<IdleGenerationComponent>(game.Building("toy-factory"));
}
