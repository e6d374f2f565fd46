namespace Ostrevia.Game;

/// <summary>The kinds of server that the game talks to; the environment file says where each of them is.</summary>
public enum ServerType
{
    AuthGoogle = 0,
    AuthApple = 1,
    Analytics = 2,
    Login = 3,
    Ratings = 4,
    Profile = 5,
    ProfileLocal = 6,
    Visit = 7,
    Gifts = 8,
    Friends = 9,
    CDN = 10,
    Log = 11,
    SSO = 13,
}
