using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A player in the lists of the game's HTTP API.</summary>
public abstract class HttpPlayer
{
    public string? uid { get; set; }
    public string? first_name { get; set; }
    public string? last_name { get; set; }
    public long chips { get; set; }
    public string? uid_hex { get; set; }
    public int level { get; set; }
    public int current_exp { get; set; }
    public int vip { get; set; }

    /// <summary>Whether he has this game.</summary>
    public bool installed { get; set; }

    public bool invite_disabled { get; set; }
    public long sent_coins { get; set; }

    /// <summary>The chips that he has won today.</summary>
    public long daily_win { get; set; }

    public bool game_friend { get; set; }
    public LoginPlatform platform { get; set; }
    public long platform_uid { get; set; }
}
