namespace Quellin.Server;

partial class Occupant
{
    /// <summary>The gift that the player shows. An ordinary one is gone when he leaves the table.</summary>
    public GivenGift? Gift { get; private set; } = account.Gift;

    public bool HasBoughtOwnGift => Gift?.Buyer == account.Id;

    /// <summary>A permanent gift is only replaced by a more expensive one, and never if its owner has bought it himself.</summary>
    public bool Accepts(GiftItem gift) =>
        Gift is null || GiftItem.Find(Gift.Id) is not { IsPermanent: true } current || !HasBoughtOwnGift && gift.Price > current.Price;

    public void Receive(GiftItem gift, long buyer)
    {
        Gift = new(gift.Id, buyer);
        if (gift.IsPermanent && person is not null) account.Gift = Gift;
    }
}

static class GiftOwners
{
    /// <summary>The gift that the player shows now, or would show at a table, is from himself.</summary>
    public static bool HasBoughtOwnGift(this Person person) =>
        person.Table?.Find(person).HasBoughtOwnGift ?? person.Account.Gift?.Buyer == person.Account.Id;
}
