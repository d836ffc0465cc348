using System;

namespace Quellin.Halvex.Services;

// Payments in real money and in the game's own currencies.
public abstract partial class TrackOperations<TResult>
{
    public TResult LogGoodsPurchase(
        string goodsName, GoodsType goodsType, GoodsSubtype goodsSubtype, Taxonomy? taxonomy = null, double? amount1 = null,
        double? totalAmount = null, string? currency1 = null, string? currency2 = null, string? currency3 = null, string? currency4 = null,
        string? currencyFlow = null, double? value1 = null, double? value2 = null, double? value3 = null, double? value4 = null,
        double? paidAmount = null, double? paidBalance = null, double? freeAmount = null, double? freeBalance = null,
        double? sampleRate = null, string? itemCode = null, string? imageUrl = null, DateTime? clientDeviceTs = null) =>
        Take(WriteGoods("goodsPurchase", goodsName, goodsType, goodsSubtype, taxonomy, sampleRate, clientDeviceTs, [amount1, totalAmount],
                [currency1, currency2, currency3, currency4, currencyFlow],
                [value1, value2, value3, value4, paidAmount, paidBalance, freeAmount, freeBalance])
            .PutIfSet("itemCode", itemCode)
            .PutIfSet("image_url", imageUrl));

    public TResult LogGoodsUse(
        string goodsName, GoodsType goodsType, GoodsSubtype goodsSubtype, Taxonomy? taxonomy = null, double? amount1 = null,
        double? totalAmount = null, string? currency1 = null, string? currency2 = null, string? currency3 = null, string? currency4 = null,
        string? currencyFlow = null, double? value1 = null, double? value2 = null, double? value3 = null, double? value4 = null,
        double? paidAmount = null, double? paidBalance = null, double? freeAmount = null, double? freeBalance = null,
        double? sampleRate = null, string? useType = null, DateTime? clientDeviceTs = null) =>
        Take(WriteGoods("goodsUse", goodsName, goodsType, goodsSubtype, taxonomy, sampleRate, clientDeviceTs, [amount1, totalAmount],
                [currency1, currency2, currency3, currency4, currencyFlow],
                [value1, value2, value3, value4, paidAmount, paidBalance, freeAmount, freeBalance])
            .PutIfSet("useType", useType));

    public TResult LogEconomy(
        double amount1, string currency1, Taxonomy? taxonomy = null, string? currency2 = null, string? currency3 = null,
        string? currency4 = null, string? currencyFlow = null, double? amount2 = null, double? amount3 = null, double? amount4 = null,
        double? totalAmount = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("economy")
            .Require(!string.IsNullOrEmpty(currency1), "!string.IsNullOrEmpty(currency1)")
            .Put("amount1", amount1)
            .Put("currency1", currency1)
            .PutTime(clientDeviceTs)
            .PutIfSet("totalAmount", totalAmount)
            .PutEachIfSet(["currency2", "currency3", "currency4", "currencyFlow"], currency2, currency3, currency4, currencyFlow)
            .PutEachIfSet(["amount2", "amount3", "amount4"], amount2, amount3, amount4)
            .Put(taxonomy));

    public TResult LogPayment(
        int amount1, string currency1, Provider provider, string? transId = null, string? status = null, string? kingdom = null,
        string? phylum = null, int? amount2 = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("payment")
            .Require(!string.IsNullOrEmpty(currency1), "!string.IsNullOrEmpty(currency1)")
            .Put("amount1", amount1)
            .Put("currency1", currency1)
            .Put("provider", TrackEnums.StringValue(provider))
            .PutTime(clientDeviceTs)
            .PutEachIfSet(["transId", "status", "kingdom", "phylum"], transId, status, kingdom, phylum)
            .PutIfSet("amount2", amount2));

    static TrackPayload WriteGoods(
        string trackType, string goodsName, GoodsType goodsType, GoodsSubtype goodsSubtype, Taxonomy? taxonomy, double? sampleRate,
        DateTime? clientDeviceTs, double?[] amounts, string?[] currencies, double?[] balances) =>
        new TrackPayload(trackType)
            .Require(!string.IsNullOrEmpty(goodsName), "!string.IsNullOrEmpty(goodsName)")
            .Put("goodsName", goodsName)
            .Put("goodsType", TrackEnums.StringValue(goodsType))
            .Put("goodsSubType", TrackEnums.StringValue(goodsSubtype))
            .PutTime(clientDeviceTs)
            .PutEachIfSet(["amount1", "totalAmount"], amounts)
            .PutEachIfSet(["currency1", "currency2", "currency3", "currency4", "currencyFlow"], currencies)
            .PutIfSet("sampleRate", sampleRate)
            .PutEachIfSet(["value1", "value2", "value3", "value4", "paidAmount", "paidBalance", "freeAmount", "freeBalance"], balances)
            .Put(taxonomy);
}
