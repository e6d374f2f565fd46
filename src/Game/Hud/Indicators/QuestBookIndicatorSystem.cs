namespace Ostrevia.Game;

/// <summary>A dot on each quest that comes while the short list is folded, until the book was opened; a gift on each that is done.</summary>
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

    /// <summary>The first quests come before the main screen has loaded.</summary>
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

    /// <summary>A quest that comes again starts without the marks of its last time.</summary>
    void Forget(IGameQuest quest)
    {
        if (!_chain.Sources.Contains(IndicatorID.ForQuest(quest.Entity))) return;
        _chain.RemoveSource(IndicatorID.ForQuest(quest.Entity));
        indicators.Destroy(IndicatorID.ForQuest(quest.Entity));
    }
}
