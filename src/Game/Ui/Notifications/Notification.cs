namespace Ostrevia.Game;

/// <summary>A notification with the picture of a thing and one line of text.</summary>
/// <param name="named">the thing whose name is highlighted within the line; null for a line without a name</param>
public abstract class Notification(Entity? pictured, string textKey, Entity? named, ILocalizationService texts, Action redirect) : INotificationProvider
{
    public virtual string NotificationIcon => pictured?.GetSpriteResourceName() ?? "";

    public string NotificationText =>
        named is null ? texts.Localize(textKey) : texts.LocalizeFormat(textKey, named.LocalizeName(texts).Highlight());

    public virtual bool IsOutdated => false;

    public void NotificationRedirect() => redirect();
}
