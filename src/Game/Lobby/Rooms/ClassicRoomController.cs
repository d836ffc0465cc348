using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The panel with the classic rooms, which differ only in their bets. The carousel's card turns over and shows them on its back.
/// </summary>
public sealed class ClassicRoomController : Panel
{
    const float Width = 572, Height = 752;

    readonly Mask mask = new() { Active = true };
    readonly FancyCarouselItem front = new(RoomType.Classic, _ => { });
    readonly StakeCard back;
    List<Room> rooms = [];
    LobbyModel? lobby;
    User user = new();
    FancyCarouselItem? card;

    public ClassicRoomController()
    {
        Duration = 0.5f;
        Add(mask, Place.Ground);
        Add(front, Place.Center());
        back = Add(new StakeCard(Choose, Close) { Size = new(Width, Height) }, Place.Center());
        back.PlayClicked += () => PlayClicked?.Invoke(rooms[back.Value]);
        back.BuyCoinsClicked += () => BuyCoinsClicked?.Invoke(rooms[back.Value]);
    }

    public event Action<Room>? PlayClicked, BuyCoinsClicked;

    /// <summary>Raised while the card turns over, with the part that is done.</summary>
    public event Action<float>? Turned;

    public override Node Body => back;

    /// <param name="card">The carousel's card, which turns over and returns when the panel closes.</param>
    public void Show(LobbyModel lobby, User user, FancyCarouselItem card)
    {
        this.lobby = lobby;
        this.user = user;
        this.card = card;
        rooms = lobby.GetClassicRooms();
        front.Players = card.Players;
        int choice = Affordable(lobby.ChosenStake is { } before ? Math.Clamp(before, 0, Math.Max(0, rooms.Count - 1)) : FirstChoice());
        back.Limit(rooms);
        lobby.ChosenStake = back.Value = choice;
        UpdateRoomData();
        Open();
    }

    /// <summary>Updates the panel when the player's chips or the rooms have changed.</summary>
    public void Refresh()
    {
        if (IsOpen) UpdateRoomData();
    }

    void UpdateRoomData()
    {
        if (rooms.Count == 0) back.ShowNothing(user.chips);
        else back.Show(rooms[back.Value], user.chips, lobby!.IsRoomForbidden(rooms[back.Value].roomID));
    }

    protected override void Appear(float share)
    {
        mask.Alpha = share * Surfaces.Deep;
        Turned?.Invoke(share);
        card!.Alpha = share > 0 ? 0 : 1;
        bool isFront = share < 0.5f;
        (front.Active, back.Active) = (isFront, !isFront);
        Node side = isFront ? front : back;
        var middle = card.Middle; // the carousel may have scrolled since the panel opened
        var start = new Vector2(middle.X - Size.X / 2, Size.Y / 2 - middle.Y);
        side.Position = new(start * (1 - share), 0);
        side.Angles = new(0, isFront ? share * 180 : (1 - share) * -180, 0);
        var folded = new Vector3(RoomCards.Width / Width, RoomCards.Height / Height, 1);
        if (!isFront) side.Scale = Vector3.Lerp(folded, Vector3.One, share * 2 - 1);
    }

    // The highest bet that is at most a quarter of a new player's chips, or half of those of others.
    int FirstChoice()
    {
        long most = user.chips / (user.level < 10 ? 4 : 2);
        int tooDear = rooms.FindIndex(room => room.betAmount > most);
        return Math.Max(0, (tooDear < 0 ? rooms.Count : tooDear) - 1);
    }

    int Affordable(int choice)
    {
        while (choice > 0 && user.chips < rooms[choice].betAmount) choice--;
        return choice;
    }

    void Choose(int choice)
    {
        lobby!.ChosenStake = choice;
        UpdateRoomData();
    }
}
