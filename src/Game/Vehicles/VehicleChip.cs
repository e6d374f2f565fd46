namespace Ostrevia.Game;

/// <summary>
/// Shows the vehicle for which the player chooses a trip: picture, name, capacity and health. The view is hidden when no vehicle is chosen yet.
/// </summary>
public sealed class VehicleChip : Row
{
    readonly Image _picture = new() { Size = new(96, 72) };
    readonly Label _name = Labels.Value();
    readonly Fact _capacity;
    readonly Fact _health = new("IconsClean/Ico_Durability", "text_vehicle_durability");

    public VehicleChip(string capacityIcon, string capacityKey)
    {
        Surface = Backgrounds.Paper(24);
        Height = 80;
        Padding = new(14, 0, 18, 0);
        Spacing = 16;
        _capacity = new(capacityIcon, capacityKey);
        Add(_picture, _name, _capacity, _health);
    }

    /// <summary>Shows the vehicle, and returns a binder that follows its health. A repair may end while the player chooses.</summary>
    public IZCBinder BinderOf(Transport? vehicle, string name, int capacity)
    {
        Active = vehicle is not null;
        _picture.Picture = vehicle?.KeyObject.Entity.GetPicture();
        _name.Text = name;
        _capacity.Value.Text = capacity.Grouped();
        return new HealthBinder(vehicle, _health);
    }

    sealed class HealthBinder(Transport? vehicle, Fact health) : IZCBinder
    {
        public void Bind()
        {
            vehicle?.OnHealthChanged += Show;
            Show();
        }

        public void Unbind() => vehicle?.OnHealthChanged -= Show;

        void Show() => health.Value.Text = $"{vehicle?.Health}/{vehicle?.MaxHealth}";
    }
}
