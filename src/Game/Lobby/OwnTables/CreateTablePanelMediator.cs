/*
 * Connects the panel for private tables to the lobby, the player's data and the server request.
 * OwnTables opens and closes the panel with lobby events; on opening, the mediator loads the
 * settings for the current room and hands them to the panel, which writes the player's changes
 * into that same object. Create then sends it.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class OwnTables(CreateTablePanel panel) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        lobby.Panels.Add(panel);
        lobby.CreateTableClicked += panel.Open;
        lobby.CarouselShown += panel.Close; // a lost connection takes the player out of the room
    }
}

/// <summary>Shows the player's last settings for rooms of this kind, and sends the request for the table.</summary>
public sealed class CreateTablePanelMediator(CreateTablePanel view, UserModel userModel, GameModel game, LobbyModel lobby,
    CreateTableRequestSignal request, LoadingWidgetService waiting, JoinTableSignal joined, CreateTableResponseSignal answered,
    OpenShopSignal openShop, RefreshUserInfoSignal refreshed) : Mediator
{
    Room room = new();
    CreateTableSettings settings = new();

    protected override void OnRegister()
    {
        view.Opened += Show;
        view.VariantChanged += ChangeVariant;
        view.CreateClicked += Create;
        view.Closed += () => lobby.BetPosition = view.BetPosition;
        Listen(refreshed, (_, _) => view.LimitBets(Bets));
    }

    /// <summary>
    /// Computed anew on every read, so a refresh of the user's data limits the bets by the current
    /// chips.
    /// </summary>
    BetRange Bets => BetRange.Of(room, userModel.user.chips);

    void Show()
    {
        if (game.Room == null) return;
        room = game.Room;
        settings = lobby.GetCreateTableSettings(room.gameType, room.roomType) ?? MakeSettings();
        if (!room.IsTamble) settings.DefaultMinGameValue ??= settings.MinGameEndLimit?[0];
        view.Show(settings, hasVariants: room.IsTamble);
        // Must follow view.Show: placing the slider makes the panel write BetAmount into the
        // settings it holds, which would otherwise still be the previous ones.
        view.ShowBets(Bets, lobby.BetPosition);
    }

    CreateTableSettings MakeSettings()
    {
        var made = new CreateTableSettings
        {
            IsSolo = room.IsSolo ? 1 : 0,
            MinGameEndLimit = lobby.GetMinGameEndScores(room.roomType),
            DefaultMinGameValue = lobby.GetDefaultMinGameEndScore(room.gameType, room.roomType),
            MaxGameEndLimit = lobby.GetMaxGameEndScores(room.gameType, room.roomType),
            DefaultMaxGameValue = lobby.GetDefaultMaxGameEndScore(room.gameType, room.roomType)
        };
        lobby.SetCreateTableSettings(room.gameType, room.roomType, made);
        return made;
    }

    /// <summary>
    /// Replaces only the upper limit and its default, so the bet, privacy, chat and speed survive
    /// the switch.
    /// </summary>
    void ChangeVariant(bool isSolo)
    {
        var variant = isSolo ? RoomType.Solo : RoomType.Tamble;
        settings.IsSolo = isSolo ? 1 : 0;
        settings.MaxGameEndLimit = lobby.GetMaxGameEndScores(room.gameType, variant);
        settings.DefaultMaxGameValue = lobby.GetDefaultMaxGameEndScore(room.gameType, variant);
        view.Show(settings, hasVariants: true);
    }

    void Create()
    {
        // An empty range still yields its lowest bet: with 1,000 chips and a minimum of 2,500,
        // BetAmount is 2,500 and the shop opens instead.
        if (userModel.user.chips < settings.BetAmount)
        {
            openShop.Dispatch(ShopController.Panel.Coin, ShopController.Trigger.NotEnoughCoinsNotification,
                new(PurchaseCategory.Room, PurchaseType.NotEnough, room.roomID, room.roomType));
            return;
        }
        game.startTypeHTrack = GameStartTypeHTrack.Create;
        waiting.ShowCanvasWithHideSignals(joined, answered);
        request.Dispatch(new(settings, room.gameType));
    }
}
