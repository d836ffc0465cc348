using System.Diagnostics.CodeAnalysis;

namespace Quellin.Halvex.Services;

/// <summary>The networks with which users sign in. Some have several names.</summary>
[SuppressMessage("Design", "CA1069", Justification = "The services know each of these names.")]
public enum Snid
{
    Facebook = 1,
    Twitter = 13,
    Halvex = 18,
    Email = 19,
    GooglePlus = 21,
    GooglePlay = 21,
    Google = 21,
    Anonymous = 24,
    WindowsPhone = 33,
    AppleGameCenter = 36,
    GameCenter = 36,
    Steam = 37,
    AmazonGameCircle = 38,
    GoogleGames = 39,
    EmailLogin = 40,
    HalvexLogin = 40,
    HalvexIdentityService = 47,
    HalvexAccountDraft6 = 47,
    HalvexStudio = 48,
    HalvexCircle = 104
}
