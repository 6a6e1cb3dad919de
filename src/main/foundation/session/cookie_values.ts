import { fromBase64 } from "#base/base64.ts";
import * as Proto from "#base/proto/proto.ts";
import { TrackingConsentToken } from "#schemas/api/privacy/tracking_consent_token.ts";
import {
  type EncodedTrackingConsent,
  STRICTEST_TRACKING_CONSENT,
} from "#services/analytics/consent/tracking_consent.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

const ActiveUserProfile = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  /** The team in which the user is working. */
  brandId: Proto.requiredString(2),
}));
export type ActiveUserProfile = Proto.Infer<typeof ActiveUserProfile>;

interface Token {
  token: string | undefined;
  errorService: Pick<ErrorService, "errorException">;
}

/** A token that cannot be read is reported, and means that nobody is signed in. */
export function parseActiveUserToken(token: Token): ActiveUserProfile | undefined {
  return decode(ActiveUserProfile, token);
}

/** A token that cannot be read is reported, and consents to nothing. */
export function parseTrackingConsentToken(token: Token): EncodedTrackingConsent {
  return decode(TrackingConsentToken, token)?.consented ?? STRICTEST_TRACKING_CONSENT;
}

function decode<T>(format: Proto.Codec<T>, { token, errorService }: Token): T | undefined {
  if (!token) return undefined;
  try {
    return format.deserialize(JSON.parse(new TextDecoder().decode(fromBase64(token))));
  } catch (error) {
    errorService.errorException(error);
    return undefined;
  }
}
