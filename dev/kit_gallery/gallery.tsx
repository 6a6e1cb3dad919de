/*
 * Renders the sections it is given, either all under a navigation or only the one that the options
 * name. The choices live in the address and not in React state: each navigation link is a plain
 * anchor to a query with one option changed, so following it loads the page anew with those
 * options. Once mounted, the gallery marks the body as ready for tests.
 */
import * as stylex from "@stylexjs/stylex";
import { type ComponentType, useEffect } from "react";
import { Box } from "#ui/base/layout/box/box.tsx";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import { Title } from "#ui/base/typography/title.tsx";
import { type GalleryOptions, toGalleryQuery } from "./gallery_options.ts";

const styles = stylex.create({
  page: { minHeight: "100%" },
  link: {
    paddingBlock: space.u0_5,
    paddingInline: space.u1,
    borderRadius: radius.elementSharpest,
    backgroundColor: { default: null, ":hover": color.actionTertiaryHover },
    color: color.contentSubtle,
    textDecoration: "none",
  },
  current: { backgroundColor: color.actionSelected, color: color.actionSelectedFg },
});

interface GalleryProps {
  sections: { name: string; Content: ComponentType }[];
  options: GalleryOptions;
}

/**
 * Only the first letter is raised: `date_fields` becomes "Date fields".
 */
const titleOf = (name: string) => name.replaceAll("_", " ").replace(/^./, (first) => first.toUpperCase());

/** The kit's components in their states. A section that is asked for alone comes without the navigation. */
export function Gallery({ sections, options }: GalleryProps) {
  // Without a chosen section each name is compared with itself, so all pass. An unknown name
  // leaves the page without sections.
  const shown = sections.filter(({ name }) => name === (options.section ?? name));
  useEffect(() => {
    // A section shown alone keeps the focus it took, and its scroll position.
    if (options.section !== undefined) return;
    // A search field far down takes the focus as it appears, and the page with it.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    scrollTo(0, 0);
  }, [options.section]);
  // After the effects of every section, so that a test which waits for it finds their listeners in place.
  useEffect(() => void document.body.toggleAttribute("data-ready", true), []);
  return (
    <ThemeRoot>
      <Box tagName="main" background="surface" padding="4u" gap="6u" styles={styles.page}>
        {options.section === undefined && <Navigation sections={sections} options={options} />}
        {shown.map(({ name, Content }) => (
          <Box key={name} tagName="section" gap="3u">
            <Title size="large">{titleOf(name)}</Title>
            <Content />
          </Box>
        ))}
      </Box>
    </ThemeRoot>
  );
}

function Navigation({ sections, options }: GalleryProps) {
  const link = (label: string, change: GalleryOptions) => {
    // The change overrides one option and keeps the rest in their order: at `?dir=rtl&theme=dark`,
    // "Light" leads to `?dir=rtl&theme=light`. The order matters because the current link is found
    // by comparing its text with the address, so "Dark" and "Right to left" are both marked there.
    const href = toGalleryQuery({ ...options, ...change });
    return (
      <a
        key={label}
        href={href}
        {...stylex.props(styles.link, focusRing.outside, href === location.search && styles.current)}
      >
        {label}
      </a>
    );
  };
  return (
    <Box tagName="nav" gap="1u">
      <Title size="xlarge" tone="gradientBrand">
        Pelko kit
      </Title>
      <Box flexDirection="row" flexWrap="wrap" gap="0.5u">
        {link("Light", { theme: "light" })}
        {link("Dark", { theme: "dark" })}
        {link("Left to right", { dir: "ltr" })}
        {link("Right to left", { dir: "rtl" })}
      </Box>
      <Box flexDirection="row" flexWrap="wrap" gap="0.5u">
        {sections.map(({ name }) => link(titleOf(name), { section: name }))}
      </Box>
    </Box>
  );
}
