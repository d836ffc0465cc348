using System.Text.Json;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

public sealed record CcpaUserStatus(long Hvid, bool OptedOut);

/// <summary>
/// Stores which players of this computer have opted out of sharing their data. One of them decides for all, because advertisers identify
/// the computer and not the player.
/// </summary>
public sealed class CcpaManager(DataFolder folder, IKeltraLogger logger)
{
    const string FileName = "ccpastatuses.wad", OptedOut = "OptedOut";

    List<CcpaUserStatus> users = [];
    bool isDamaged;

    /// <summary>
    /// True if nobody on this computer is known to have opted out. If the file can't be read, it is false until the player's choice is
    /// known again.
    /// </summary>
    public bool MayShare => !isDamaged && !users.Exists(user => user.OptedOut);

    public void LoadStatuses()
    {
        if (folder.Read(FileName) is { } file) Load(file);
        if (users.Count == 0) logger.D("[CcpaManager] No recorded ccpa statuses.");
        foreach (var user in users) logger.D($"[CcpaManager] {user.Hvid} - {user.OptedOut}");
    }

    /// <summary>Stores the player's choice, and returns <see cref="MayShare"/>.</summary>
    public bool CheckCcpaDeviceOptedIn(long hvid, string? variant)
    {
        if (UpdateStatus(new(hvid, variant == OptedOut)) || isDamaged) SaveStatuses();
        return MayShare;
    }

    void Load(byte[] file)
    {
        try
        {
            var saved = JsonSerializer.Deserialize<List<CcpaUserStatus>>(file);
            if (saved == null || saved.Contains(null!)) throw new JsonException("The list or an entry is missing.");
            users = saved;
            isDamaged = false;
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            logger.W("CcpaManager LoadStatuses error", fault);
            isDamaged = true;
            folder.Write($"{FileName}.broken", file);
        }
    }

    bool UpdateStatus(CcpaUserStatus status)
    {
        int place = users.FindIndex(user => user.Hvid == status.Hvid);
        if (place < 0) users.Add(status);
        else if (users[place] == status) return false;
        else users[place] = status;
        return true;
    }

    void SaveStatuses()
    {
        folder.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(users));
        isDamaged = false;
    }
}
