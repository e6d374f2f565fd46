namespace Ostrevia.Game;
