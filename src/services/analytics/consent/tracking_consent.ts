/** The bit of each category. The numbers are shared with the service and its cookie. */
export const TrackingConsentCategory = {
  functionality: 0,
  performance: 1,
  targeting: 2,
  socialMedia: 3,
  braze: 4,
  optimizely: 5,
  gtm: 6,
  fullstory: 7,
  gtmYandex: 10,
  gtmAmazon: 11,
  gtmOutbrain: 12,
  gtmSpotify: 13,
  gtmQs: 14,
  gtmTiktokSession: 15,
  microsoftAdvertising: 25,
  facebook: 28,
  sensorsData: 36,
  gtmFpcEngagementEvent: 44,
  gtmInnovid: 45,
  gtmBen605: 46,
  gtmDicbo: 47,
  gtmFpcRtid: 48,
  getui: 50,
  gtmMetadata: 51,
  pelkoCcv: 52,
  pelkoLv: 53,
  chiliPiper: 55,
  bigMarker: 56,
  userled: 57,
  qualified: 58,
  openAi: 59,
  appLovin: 60,
  pelkoCgl: 61,
  pelkoCh3: 62,
} as const;
export type TrackingConsentCategory = keyof typeof TrackingConsentCategory;

export type TrackingConsent = Readonly<Record<TrackingConsentCategory, boolean>>;

/** The consented categories as a bit set of signed 32-bit words. A missing word consents to nothing. */
export type EncodedTrackingConsent = readonly number[];

export const STRICTEST_TRACKING_CONSENT: EncodedTrackingConsent = Object.freeze([]);

const WORD_BITS = 32;
const CATEGORIES = Object.keys(TrackingConsentCategory) as TrackingConsentCategory[];

function locate(category: TrackingConsentCategory) {
  const bit = TrackingConsentCategory[category];
  return { index: Math.floor(bit / WORD_BITS), mask: 1 << (bit % WORD_BITS) };
}

export const TrackingConsentCodec = {
  decode(encoded: EncodedTrackingConsent): TrackingConsent {
    const entries = CATEGORIES.map((category) => {
      const { index, mask } = locate(category);
      return [category, ((encoded[index] ?? 0) & mask) !== 0];
    });
    return Object.fromEntries(entries);
  },

  /** The list reaches as far as the last category that is mentioned, consented or not. */
  encode(consent: Partial<TrackingConsent>): EncodedTrackingConsent {
    const words: number[] = [];
    for (const category of CATEGORIES.filter((name) => name in consent)) {
      const { index, mask } = locate(category);
      words[index] = (words[index] ?? 0) | (consent[category] ? mask : 0);
    }
    return Array.from(words, (word) => word ?? 0);
  },

  subtract(from: EncodedTrackingConsent, removed: EncodedTrackingConsent): EncodedTrackingConsent {
    return from.map((word, index) => word & ~(removed[index] ?? 0));
  },

  isEmpty(encoded: EncodedTrackingConsent): boolean {
    return encoded.every((word) => word === 0);
  },
};
