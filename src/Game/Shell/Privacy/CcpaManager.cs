using System.Text.Json;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

public sealed record CcpaUserStatus(long Hvid, bool OptedOut);

/// <summary>
/// Who of this computer's players doesn't want his data to be used by others. One of them decides for all, because the advertisers know
/// the computer and not the player.
/// </summary>
public sealed class CcpaManager(DataFolder folder, IKeltraLogger logger)
{
    const string FileName = "ccpastatuses.wad", OptedOut = "OptedOut";

    List<CcpaUserStatus> users = [];
    bool isDamaged;

    /// <summary>
    /// Nobody on this computer has opted out, as far as is known. Whoever did so in a file that can't be read isn't forgotten until the
    /// player was asked anew.
    /// </summary>
    public bool MayShare => !isDamaged && !users.Exists(user => user.OptedOut);

    public void LoadStatuses()
    {
        if (folder.Read(FileName) is not { } file) return;
        try { (users, isDamaged) = (JsonSerializer.Deserialize<List<CcpaUserStatus>>(file) ?? throw new JsonException("There is no list."), false); }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            logger.W("CcpaManager LoadStatuses error", fault);
            isDamaged = true;
            folder.Write($"{FileName}.broken", file);
        }
    }

    /// <summary>Notes the player's choice, and answers <see cref="MayShare"/>.</summary>
    public bool CheckCcpaDeviceOptedIn(long hvid, string? variant)
    {
        if (UpdateStatus(new(hvid, variant == OptedOut)) || isDamaged) SaveStatuses();
        return MayShare;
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
