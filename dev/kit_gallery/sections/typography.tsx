/*
 * Shows titles and text in their sizes and tones, then how long text is clamped, balanced and
 * truncated. The size and tone examples map over constant lists, where each entry serves as the
 * prop, the visible label and the React key, so a list must not repeat an entry. The later
 * examples put one long sentence into narrow boxes.
 */
import { WebBox } from "#ui/base/layout/box/box.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import { TruncatedText, TruncatedTitle } from "#ui/base/typography/truncated.tsx";
import { Example } from "../example.tsx";

/**
 * "as const" keeps the literal types; without it the entries would widen to string. The title
 * sizes run down to xxsmall, while the text sizes start at xxlarge, so the two lists can't stand
 * in for each other.
 */
const TITLE_SIZES = ["xlarge", "large", "medium", "small", "xsmall", "xxsmall"] as const;
const TEXT_SIZES = ["xxlarge", "xlarge", "large", "medium", "small", "xsmall"] as const;
const TONES = [
  "content",
  "subtle",
  "subtlest",
  "critical",
  "info",
  "positive",
  "warn",
  "gradientBrand",
] as const;
/**
 * Has to stay longer than two lines at a width of 200, or the clamped examples would have nothing
 * to cut.
 */
const LONG = "A poster for the spring market, with room for the opening hours and a map of all the stalls";

/**
 * The Text holding the number 0 covers a falsy child that React still draws, as "0".
 */
export default function Typography() {
  return (
    <>
      <Example title="Titles">
        {TITLE_SIZES.map((size) => (
          <Title key={size} size={size}>
            Title {size}
          </Title>
        ))}
      </Example>
      <Example title="Text">
        {TEXT_SIZES.map((size) => (
          <Text key={size} size={size}>
            Text {size}
          </Text>
        ))}
        <Text weight="bold">Bold</Text>
        <Text fontStack="fallback">Fallback font</Text>
        <Text>{0}</Text>
        <Text>{""}</Text>
      </Example>
      <Example title="Tones">
        {TONES.map((tone) => (
          <Text key={tone} tone={tone}>
            {tone}
          </Text>
        ))}
      </Example>
      <Example title="Clamping">
        <WebBox style={{ width: 200 }}>
          <Text lineClamp={1} textWrap="balance">
            {LONG}
          </Text>
        </WebBox>
        <WebBox style={{ width: 200 }}>
          <Text lineClamp={2} tone="gradientBrand">
            {LONG}
          </Text>
        </WebBox>
        <WebBox style={{ width: 280 }}>
          <Text textWrap="balance" alignment={{ default: "start", mediumUp: "center" }}>
            {LONG}
          </Text>
        </WebBox>
      </Example>
      <Example title="Truncation" stacked>
        <TruncatedTitle size="small">{LONG}</TruncatedTitle>
        <TruncatedText>{LONG}</TruncatedText>
      </Example>
    </>
  );
}
