/*
 * Tells tutorials apart by numbers that follow member order, so an insertion shifts later ones.
 */
namespace Ostrevia.Game;

public enum TutorialType
{
    First,
    Truck,
    InActiveAfterFirst,
    Mastering,
    Roadmap,
    Collections,
    Buffs,
    IdleTutorialForOldPlayers,
    ContractTutorialForOldPlayers,
    ExpansionsTutorialForOldPlayers,
    PlasticEvent,
}
