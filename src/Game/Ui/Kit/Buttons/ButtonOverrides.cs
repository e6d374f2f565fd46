namespace Ostrevia.Game;

/// <summary>
/// Remembers how a button looked before a model changed it. The same button is later used for other models. If the next model does not set a
/// part, this part gets its first look back.
/// </summary>
sealed class ButtonOverrides(TextButton button)
{
    public Part<ButtonColour?> Colour { get; } = new(() => button.Colour, colour => button.Colour = colour!.Value);
    public Part<string?> Text { get; } = new(() => button.Text, text => button.Text = text!);
    public Part<string?> Text2 { get; } = new(() => button.Text2, text => button.Text2 = text!);
    public Part<Picture?> LeftIcon { get; } = new(() => button.LeftIcon, icon => button.LeftIcon = icon);
    public Part<Picture?> Icon { get; } = new(() => button.Icon, icon => button.Icon = icon);
    public Part<Picture?> RightIcon { get; } = new(() => button.RightIcon, icon => button.RightIcon = icon);

    public sealed class Part<T>(Func<T> get, Action<T> set) : IZCContentReceiver<T>
    {
        T? _own;
        bool _isOverridden;

        /// <summary>Sets the content. Null brings back the content that the button had before.</summary>
        public void SetContent(T content)
        {
            if (content is null) Restore();
            else Override(content);
        }

        public void Override(T value)
        {
            if (!_isOverridden) _own = get();
            _isOverridden = true;
            set(value);
        }

        void Restore()
        {
            if (_isOverridden) set(_own!);
            _isOverridden = false;
        }
    }
}
