using System.Globalization;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

public sealed partial class StoreModifier
{
    /// <summary>One set of changes. What no file has given is null; so is a number that cannot be read or lies below zero.</summary>
    sealed class Modifier
    {
        /// <summary>For each level. A level that the file leaves out keeps its price.</summary>
        readonly List<int?> m_cost = [];
        bool? m_hidden, m_onSale, m_removeAds;
        float? m_ringAwardedModifier, m_starAwardedModifier, m_costModifier;
        int? m_ringsToAward, m_starsToAward, m_amountToAdd;
        PaymentMethod? m_currency;
        string? m_sellText;

        bool IsSale => m_onSale == true;

        public void Read(LSONFaster.PropertySet keys)
        {
            m_hidden = Flag(keys, "hidden") ?? m_hidden;
            m_onSale = Flag(keys, "on sale") ?? m_onSale;
            m_removeAds = Flag(keys, "remove ads") ?? m_removeAds;
            m_costModifier = Factor(keys, "cost modifier") ?? m_costModifier;
            m_ringAwardedModifier = Factor(keys, "rings to award modifier") ?? m_ringAwardedModifier;
            m_starAwardedModifier = Factor(keys, "stars to award modifier") ?? m_starAwardedModifier;
            m_ringsToAward = Count(keys, "rings to award") ?? m_ringsToAward;
            m_starsToAward = Count(keys, "stars to award") ?? m_starsToAward;
            m_amountToAdd = Count(keys, "amount to add") ?? m_amountToAdd;
            m_sellText = keys.GetProperty("offer sell text")?.StringValue ?? m_sellText;
            m_currency = keys.GetProperty("currency")?.StringValue.ToLowerInvariant() switch
            {
                null => m_currency,
                "rings" => PaymentMethod.Rings,
                "vkr" => PaymentMethod.StarRings,
                "money" => PaymentMethod.Money,
                _ => m_currency ?? PaymentMethod.Rings,
            };
            ReadCost(keys, "cost", 0);
            for (int level = 1; keys.GetProperty($"cost 0{level}") is not null; level++)
                ReadCost(keys, $"cost 0{level}", level);
        }

        /// <summary>A sale leaves the base values, which the pages then show as the old ones.</summary>
        public void ApplySpecific(StoreEntry entry)
        {
            SetFlag(entry, StoreEntry.State.OnSale, m_onSale);
            SetFlag(entry, StoreEntry.State.Hidden, m_hidden);
            SetFlag(entry, StoreEntry.State.RemoveAds, m_removeAds);
            entry.m_offerSellText = QVStrings.PrepareIdentifier(m_sellText) ?? entry.m_offerSellText;
            entry.m_powerUpCount = m_amountToAdd ?? entry.m_powerUpCount;
            SetValue(m_ringsToAward, ref entry.m_awards.m_playerRings, ref entry.m_awards.m_baseRings);
            SetValue(m_starsToAward, ref entry.m_awards.m_playerStars, ref entry.m_awards.m_baseStars);
            for (int level = 0; level < Math.Min(m_cost.Count, entry.m_cost.GetSize()); level++)
                SetValue(m_cost[level], ref entry.m_cost.m_playerCost[level], ref entry.m_cost.m_baseCost[level]);
            if (m_currency is not { } currency)
                return;
            entry.SetPayment(currency);
            if (!IsSale)
                entry.m_basePayment = currency;
        }

        public void ApplyGlobal(StoreEntry entry)
        {
            Scale(ref entry.m_awards.m_playerRings, m_ringAwardedModifier);
            Scale(ref entry.m_awards.m_playerStars, m_starAwardedModifier);
            foreach (ref int cost in entry.m_cost.m_playerCost.AsSpan())
                Scale(ref cost, m_costModifier);
        }

        static bool? Flag(LSONFaster.PropertySet keys, string key)
        {
            bool value = false;
            return keys.GetProperty(key) is { } property ? property.AsBool(ref value) && value : null;
        }

        static int? Count(LSONFaster.PropertySet keys, string key)
        {
            int value = 0;
            return keys.GetProperty(key)?.AsInt(ref value) == true && value >= 0 ? value : null;
        }

        static float? Factor(LSONFaster.PropertySet keys, string key)
        {
            float value = 0;
            return keys.GetProperty(key)?.AsFloat(ref value) == true && float.IsFinite(value) && value >= 0 ? value : null;
        }

        static void SetFlag(StoreEntry entry, StoreEntry.State flag, bool? isSet) => entry.Set(flag, isSet ?? entry.Has(flag));

        /// <summary>By the digits that the file has written: 0.6 as a float is a little more, and would make 241 of 400.</summary>
        static void Scale(ref int value, float? factor)
        {
            if (factor is not null)
                value = int.CreateSaturating(decimal.Ceiling(decimal.Parse($"{Math.Min(factor.Value, int.MaxValue):G7}", NumberStyles.Float) * value));
        }

        void SetValue(int? value, ref int playerValue, ref int baseValue)
        {
            playerValue = value ?? playerValue;
            if (!IsSale)
                baseValue = value ?? baseValue;
        }

        void ReadCost(LSONFaster.PropertySet keys, string key, int level)
        {
            if (Count(keys, key) is not { } cost)
                return;
            while (m_cost.Count <= level)
                m_cost.Add(null);
            m_cost[level] = cost;
        }
    }
}
