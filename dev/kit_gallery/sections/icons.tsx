/*
 * Draws the exports of two icon modules along with two icons imported singly, then a few icons in
 * different sizes, tones and a line of text. The modules are enumerated, so a new export appears
 * by itself, and each export must therefore be an icon component.
 */
import { AnimatedSpinnerIcon } from "#ui/base/icons/animated_spinner.ts";
import * as icons from "#ui/base/icons/icons.ts";
import { NewIcon } from "#ui/base/icons/new_icon.ts";
import * as recordingIcons from "#ui/base/icons/recording_icons.ts";
import { Box } from "#ui/base/layout/box/box.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Example } from "../example.tsx";

const SIZES = ["tiny", "small", "medium", "large"] as const;
const TONES = ["content", "subtle", "subtlest", "positive", "critical", "gradientBrand"] as const;

/**
 * Only a trailing "Icon" is cut from the caption: SearchIcon is labelled Search but keeps its full
 * name as test id. Names must differ between the modules, since a later spread replaces an earlier
 * entry.
 */
export default function Icons() {
  return (
    <>
      <Example title="All icons">
        {Object.entries({ ...icons, ...recordingIcons, AnimatedSpinnerIcon, NewIcon }).map(([name, Icon]) => (
          <Box key={name} alignItems="center" gap="0.5u" padding="1u">
            <Icon size="medium" testId={name} />
            <Text size="xsmall" tone="subtlest">
              {name.replace(/Icon$/, "")}
            </Text>
          </Box>
        ))}
      </Example>
      <Example title="Sizes and tones">
        {SIZES.map((size) => (
          <icons.SearchIcon key={size} size={size} testId={size} />
        ))}
        {TONES.map((tone) => (
          <icons.CloudAlertIcon key={tone} tone={tone} />
        ))}
        <Text>
          In a <icons.LinkIcon size="small" /> line of text
        </Text>
      </Example>
    </>
  );
}
