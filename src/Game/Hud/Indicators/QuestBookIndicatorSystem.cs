namespace Ostrevia.Game;

/// <summary>
/// Shows a dot on each quest that arrives while the short list of quests on the main screen is folded. The dot stays until the player has
/// closed the quest book. Shows a gift on each completed quest. Quests of friends and quests without a character get neither.
/// </summary>
public sealed class QuestBookIndicatorSystem(
    IIndicatorSystem indicators,
    IIndicatorChains chains,
    IQuestSystem quests,
    IHUDController hud,
    IWindowQueueController windows,
    SettingsStorageV1 settings,
    GameState state)
{
    readonly IDynamicChain _chain = chains.AddAnyActive("QuestBook Chain", [], IndicatorID.QuestBook);

    /// <summary>
    /// Whether the short list is open. The first quests arrive before the main screen has loaded, so the saved setting counts until then.
    /// </summary>
    bool IsListOpen => state.Loaded ? hud.IsQuestShortPanelOpened : settings.QuestsWidgetModelVisibility;

    public void Activate()
    {
        quests.OnQuestActivated += quest =>
        {
            if (!IsListOpen) Raise(quest, IndicatorType.DefaultIndicator);
        };
        quests.OnQuestCompleted += quest => Raise(quest, IndicatorType.GiftIndicator);
        quests.OnQuestRemoved += Forget;
        windows.OnWindowDeactivated += window =>
        {
            if (window.GetModel() is QuestsWindowModel) indicators.AcknowledgeAll(_chain.Sources);
        };
    }

    void Raise(IGameQuest quest, IndicatorType marker)
    {
        if (quest.QuestBehaviour.CharacterId is CharacterId.None || quest.Entity.HasTag(GameConst.FRIEND_QUEST_TAG_ID)) return;
        _chain.AddSource(IndicatorID.ForQuest(quest.Entity));
        indicators.Raise(IndicatorID.ForQuest(quest.Entity), marker);
    }

    /// <summary>Removes the badges of a quest, so that it starts without them when it comes again.</summary>
    void Forget(IGameQuest quest)
    {
        if (!_chain.Sources.Contains(IndicatorID.ForQuest(quest.Entity))) return;
        _chain.RemoveSource(IndicatorID.ForQuest(quest.Entity));
        indicators.Destroy(IndicatorID.ForQuest(quest.Entity));
    }
}
