using System.Text;

namespace Quellin.Halvex.Web;

/// <summary>Writes JSON step by step. Keys and values must be written in the order of the text.</summary>
public interface IJsonWriter
{
    void WriteNull();
    void Write(bool value);
    void Write(int value);
    void Write(long value);
    void Write(float value);
    void Write(double value);
    void Write(string? value);

    /// <summary>Inserts a text that is already JSON, after checking it.</summary>
    void WriteSerialized(string json);

    /// <inheritdoc cref="WriteSerialized(string)"/>
    void WriteSerialized(StringBuilder json, bool validate);

    void PutNull(string key);
    void Put(string key, bool value);
    void Put(string key, int value);
    void Put(string key, long value);
    void Put(string key, float value);
    void Put(string key, double value);
    void Put(string key, string? value);
    void PutSerialized(string key, string json);
    void ArrayBegin(int length = 0);
    void ArrayEnd();
    void ObjectBegin(int length = 0);
    void ObjectEnd();
    void ObjectKey(string key);
}
