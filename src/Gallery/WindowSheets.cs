using Ostrevia.Game;

namespace Ostrevia.Gallery;

/// <summary>A popup with everything that it can show, over the city.</summary>
sealed class NoticeSheet : Sheet
{
    public NoticeSheet()
    {
        var window = new PersonAttentionPopup { Active = true };
        window.Message.Text = "Leave the game?";
        window.Icon.ShowOrHide(Thing("Ico_Atention3"));
        window.Timer.ShowOrHide("");
        window.Message2.ShowOrHide("");
        var (cancel, quit) = (window.Buttons.GetView(), window.Buttons.GetView());
        (cancel.Text, cancel.Colour) = ("Cancel", ButtonColour.White);
        quit.Text = "Quit";
        Add(window);
    }
}
