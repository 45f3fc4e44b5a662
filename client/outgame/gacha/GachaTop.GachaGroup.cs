using proto;

namespace Game;

public partial class GachaTop
{
    /// <summary>Draws that share a banner, one for each way to pay.</summary>
    public struct GachaGroup
    {
        /// <summary>Also the number of its banner.</summary>
        public int groupId;

        /// <summary>A web page about the characters that come more often; empty when there is none.</summary>
        public string url;

        /// <summary>For coins, for points, and for a video. Each may be missing.</summary>
        public GachaInfo normalGacha, specialGacha, adsGacha;

        public GachaGroup(GachaGroupInfo info)
        {
            groupId = info.groupid;
            url = info.web_url;
            foreach (var gacha in info.gacha_list ?? [])
            {
                if (!string.IsNullOrEmpty(gacha.ads_placementid)) adsGacha = gacha;
                else if (gacha.pay.type is GachaPayType.Paypoint or GachaPayType.PaypointPaid) specialGacha = gacha;
                else if (gacha.pay.type == GachaPayType.Money) normalGacha = gacha;
            }
        }

        /// <summary>The group has a single draw, which only bought points can pay.</summary>
        public readonly bool isPaidOnlyGacha => this is { normalGacha: null, adsGacha: null, specialGacha.pay.type: GachaPayType.PaypointPaid };
    }
}
