/*
 * Brings GiftsModel up to date after comparing the stored catalogue version with the one in
 * UserModel. If they are equal, the saved file is parsed; if they differ, or the file is empty or
 * unreadable, the catalogue is downloaded. Save then parses the answer, stores it and updates the
 * model.
 */
using System.Text;
using System.Text.Json;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Loads the catalogue of gifts from its file, or from the server if that has another version.</summary>
public sealed class CheckGiftsCommand(UserModel userModel, IHttpClient http, HttpRequestManager requests, GiftsModel gifts,
    Preferences preferences, DataFolder folder, IKeltraLogger logger) : Command
{
    const string File = "GiftsResponse.json";

    public override void Execute()
    {
        logger.D("Checking gifts...");
        if (preferences.Get(QuellinConstants.CurrentGiftsVersion, "") == userModel.GiftsVersion) UseExistingGiftsResponse();
        else
        {
            logger.D("Downloading and saving new GiftsResponse.");
            SaveAndUseNewGiftsResponse();
        }
    }

    void UseExistingGiftsResponse()
    {
        logger.D("Using existing GiftsResponse.");
        try
        {
            // A missing or empty result counts as no catalogue and leads to a download, just as a
            // broken file does below.
            if (folder.Read(File) is { Length: > 0 } content) gifts.Update(Parse(Encoding.UTF8.GetString(content)));
            else SaveAndUseNewGiftsResponse();
        }
        catch (Exception fault) when (fault is IOException or JsonException)
        {
            logger.E("Can't use existing gift data, fetch new data from api...", fault);
            SaveAndUseNewGiftsResponse();
        }
    }

    void SaveAndUseNewGiftsResponse()
    {
        var request = requests.GetBuilderWithMandatoryParameters(RequestMethod.GET).AddParameter("data", "gifts").EnableLog();
        http.Send(request, response => Save(response.Text));
    }

    // Parses the response first, so that an invalid one doesn't replace the old file.
    void Save(string text)
    {
        try
        {
            var catalogue = Parse(text);
            folder.Write(File, Encoding.UTF8.GetBytes(text));
            // Follows the writing of the file: if that throws, the old version stays stored and
            // doesn't claim a catalogue that was never saved.
            preferences.Set(QuellinConstants.CurrentGiftsVersion, catalogue.Version ?? "");
            gifts.Update(catalogue);
        }
        catch (JsonException fault) { logger.E($"Can't parse Gifts data: {text}", fault); }
    }

    /// <summary>
    /// Valid JSON without a catalogue also ends in a JsonException, so both callers treat it like
    /// broken text and GiftsModel is never updated with null.
    /// </summary>
    static GiftsModel Parse(string text) =>
        JsonSerializer.Deserialize<GiftsResponse>(text, QuellinHttpClient.Options)?.GiftsModel ?? throw new JsonException("There is no catalogue in it.");
}
