/*
 * Looks up the icon for a kind of field and draws it in one fixed size and tone.
 */
import {
  CalendarIcon,
  CreditCardBackIcon,
  CreditCardFrontIcon,
  EnvelopeIcon,
  LinkIcon,
  LocationIcon,
  SearchIcon,
  UserIcon,
} from "#ui/base/icons/icons.ts";
import type { StyleProps } from "#ui/base/styles/style_list.ts";

/**
 * FieldType is derived from these keys, so an entry added here extends the type by itself.
 */
const ICONS = {
  "credit-card": CreditCardFrontIcon,
  "credit-card-expiry": CalendarIcon,
  "credit-card-verification": CreditCardBackIcon,
  email: EnvelopeIcon,
  link: LinkIcon,
  location: LocationIcon,
  person: UserIcon,
  search: SearchIcon,
};

export type FieldType = keyof typeof ICONS;

export function FieldTypeIcon({ type, ...look }: StyleProps & { type: FieldType }) {
  const Icon = ICONS[type];
  return <Icon {...look} size="medium" tone="content" />;
}
