/*
 * Checks the helpers that read loosely typed JSON, parsed by PlainJson into dictionaries, and
 * those that write texts and places. Data holds one key for each kind of value, and the tests ask
 * the getters for fitting, unfitting and missing keys.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public class JsonValueTests
{
    static readonly Dictionary<string, object?> Data = (Dictionary<string, object?>)PlainJson.Parse("""
        {"five":5,"large":4294967301,"fraction":1.5,"text":"-2.9","grouped":"1,000.5","word":"x","yes":true,"null":null,"list":[1],"map":{"a":1}}
        """)!;

    [Fact]
    public void MissingKeysGiveEmptyValues()
    {
        // A dictionary that is null must behave like one without the key.
        foreach (var data in (Dictionary<string, object?>?[])[null, Data])
        {
            Assert.Equal((0, false, "", 0f, 0f, 0), (data.GetInt(
                "no"), data.GetBool("no"), data.GetString("no"), data.GetFloat("no"), data.GetFloatPreviousInt("no"), data.GetIntPreviousFloat("no")));
            Assert.Null(data.GetList("no"));
            Assert.Null(data.GetDictionary("no"));
        }
    }

    [Fact]
    public void EachGetterKnowsItsOwnWayToWrite()
    {
        // 4294967301 is 2^32 + 5, and only the low 32 bits are kept, hence 5. GetIntPreviousFloat
        // cuts "-2.9" towards zero, to -2.
        Assert.Equal((5, 5), (Data.GetInt("five"), Data.GetInt("large")));
        Assert.Equal((-2, 5), (Data.GetIntPreviousFloat("text"), Data.GetIntPreviousFloat("five")));
        // GetFloat reads texts only, so real numbers give 0; GetFloatPreviousInt also takes whole
        // numbers.
        Assert.Equal((1000.5f, 0f, 0f), (Data.GetFloat("grouped"), Data.GetFloat("fraction"), Data.GetFloat("five")));
        Assert.Equal((-2.9f, 5f), (Data.GetFloatPreviousInt("text"), Data.GetFloatPreviousInt("five")));
        Assert.Null(Data.GetString("five"));
        Assert.Null(Data.GetList("map"));
        Assert.Equal(1, Data.GetDictionary("map").GetInt("a"));
        // A present value of the wrong kind throws here, unlike a missing key.
        foreach (string wrong in (string[])["word", "fraction", "yes", "null"]) Assert.ThrowsAny<Exception>(() => Data.GetInt(wrong));
        foreach (string wrong in (string[])["word", "five", "null"]) Assert.ThrowsAny<Exception>(() => Data.GetBool(wrong));
    }

    [Theory]
    [InlineData("")]
    [InlineData("[1]")]
    [InlineData("{\"a\":")]
    [InlineData("{} {}")]
    [InlineData("""{"a":"\ud800"}""")]
    [InlineData("""{"\ud800":1}""")]
    [InlineData("OK")]
    public void WhatIsNoObjectIsNotRead(string text) => Assert.False(PlainJson.TryParseObject(text, out _));

    [Fact]
    public void TextsStayTheSameInJson()
    {
        // The Cyrillic letter must stay readable instead of becoming an escape.
        var texts = new Dictionary<string, string> { ["a"] = "1", ["б"] = "\"}\\\n" };
        Assert.Equal("""{"a":"1","б":"\"}\\\n"}""", texts.ToJson());
    }

    [Fact]
    public void PlacesAreStoredAsText()
    {
        Assert.Equal("1.5;0;-2", new Vector3(1.5f, 0, -2).AsString());
        Assert.True("1.5;0;-2".TryParseVector3(out var place));
        Assert.Equal(new Vector3(1.5f, 0, -2), place);
        foreach (string wrong in (string[])["1;2", "1;2;3;4", "1;x;3"]) Assert.False(wrong.TryParseVector3(out _));
        // The height is dropped and the rest rounded down, so -0.5 gives -1, not 0.
        Assert.Equal((-1, 2), new Vector3(-0.5f, 7, 2.9f).ToXZi());
    }
}
