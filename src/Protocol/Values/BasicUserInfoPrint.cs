/*
 * Carries a player's identity, level and balances as an array in key order; User copies every
 * field, turning the numeric UserId into text.
 */
namespace Quellin.Protocol;

[MessagePackObject]
public class BasicUserInfoPrint
{
    [Key(0)] public long UserId { get; set; }
    [Key(1)] public string? FirstName { get; set; }
    [Key(2)] public string? LastName { get; set; }
    [Key(3)] public int Level { get; set; }
    [Key(4)] public long Chips { get; set; }
    [Key(5)] public long PlatformUid { get; set; }
    [Key(6)] public LoginPlatform PlatformType { get; set; }
    [Key(7)] public long Cash { get; set; }
}
