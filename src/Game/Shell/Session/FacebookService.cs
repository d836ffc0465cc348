/*
 * Computes a user id and a token from what the player types, without a request of its own.
 * ReadLogin shows the dialog, SignIn derives both values, and only then does the callback run, so
 * it can read them. They are set and cleared together, and a UserId of null means that nobody is
 * signed in.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Stands in for Facebook where the game talks to a server of the player's own: the same address and password are the same account there.
/// Nothing of it is kept when the game ends.
/// </summary>
public sealed class FacebookService(GameServer server, PopupManager popups) : IFacebookService
{
    public bool IsOffered => server.HasFacebook;
    public string? AccessTokenString { get; private set; }
    public string? UserId { get; private set; }

    /// <summary>"LDU" is limited data use.</summary>
    public IReadOnlyList<string> DataProcessingOptions { get; private set; } = [];

    public void ReadLogin(Action callback, Action<FacebookError> errorCallback)
    {
        if (!IsOffered)
        {
            errorCallback(new(FacebookError.kErrorUninitializedFacebook));
            return;
        }
        var dialog = new FacebookDialog();
        dialog.SignedIn += (address, password) =>
        {
            SignIn(address, password);
            callback();
        };
        dialog.Cancelled += () => errorCallback(new(FacebookError.kErrorCancelled));
        dialog.Show(popups);
    }

    /// <summary>
    /// There are no separate permissions here: whoever is signed in has them all, so the name isn't
    /// looked at.
    /// </summary>
    public bool IsPermissionGranted(string permission) => UserId != null;

    public void InviteFriends() { }

    /// <summary>
    /// The data options go too, so they don't carry over to the next account.
    /// </summary>
    public void Logout() => (AccessTokenString, UserId, DataProcessingOptions) = (null, null, []);

    public void GetReadPermission(string permission, Action successCallback, Action<FacebookError> errorCallback)
    {
        if (UserId == null) errorCallback(new(FacebookError.kErrorNotLoggedIn));
        else successCallback();
    }

    public void SetDataProcessingOptions(bool optedIn)
    {
        if (!optedIn && UserId != null) DataProcessingOptions = ["LDU"];
    }

    void SignIn(string address, string password)
    {
        // Capitals and outer spaces mustn't lead to another account. The password is taken as
        // typed.
        address = address.Trim().ToLowerInvariant();
        // Takes the first eight bytes of the hash and clears the sign bit, so the id is never
        // negative: eight bytes of FF would give 9223372036854775807, not -1. The fixed byte order
        // gives the same id on every machine.
        long id = BinaryPrimitives.ReadInt64BigEndian(Hash(address)) & long.MaxValue;
        (UserId, AccessTokenString) = (id.ToString(CultureInfo.InvariantCulture), Convert.ToHexStringLower(Hash($"{address}\n{password}")));
    }

    static byte[] Hash(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));
}
