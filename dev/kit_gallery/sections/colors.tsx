/*
 * Lays out colour tokens as swatches labelled with their own names. Text and action colours come
 * from fixed lists of names that index the token object, while backgrounds and shadows are
 * enumerated from exported objects, so an entry added there appears without a change here. The
 * final example puts one theme inside another.
 */
import { Box } from "#ui/base/layout/box/box.tsx";
import { backgrounds, shadows } from "#ui/base/layout/box/box_paint.ts";
import { DarkTheme, NestedTheme } from "#ui/base/theme/nested_theme.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { Example } from "../example.tsx";

/**
 * Each surface is crossed with the nine text colours below, giving 45 pairs, besides its own name
 * in bold.
 */
const SURFACES = ["surfaceFrame", "surfaceSunken", "surface", "surfaceRaised", "surfaceFloating"] as const;
/**
 * These names index the token object directly, and "as const" lets the compiler check each one
 * against it.
 */
const TEXT_COLORS = [
  "content",
  "contentSubtle",
  "contentSubtlest",
  "contentPlaceholder",
  "contentCritical",
  "contentInfo",
  "contentPositive",
  "contentWarn",
  "link",
] as const;
/**
 * Each name is a stem for several tokens. For example, actionPrimary with Hover reads its fill
 * from actionPrimaryHover and its text from actionPrimaryFg. An action added here needs a fill for
 * every state and one Fg token.
 */
const ACTIONS = [
  "actionPrimary",
  "actionSecondary",
  "actionSelected",
  "actionCritical",
  "actionNeutral",
  "actionContrast",
] as const;
/**
 * Six actions times three states make 18 swatches. The text colour does not vary by state, so a
 * single Fg has to suit all three fills.
 */
const STATES = ["", "Hover", "Pressed"] as const;

const SWATCH = { padding: "1.5u", borderRadius: "elementStandard" } as const;

/** Every text colour stands on every fill that it is meant for, so that the audit checks its contrast. */
export default function Colors() {
  // Both themes pass their styles to a function child, which has to put them on its own box. The
  // light box sits inside the dark one, so it shows whether an inner theme overrides the outer.
  return (
    <>
      <Example title="Text on surfaces" stacked>
        {SURFACES.map((surface) => (
          <div key={surface} style={{ background: color[surface], borderRadius: 8 }}>
            <Box {...SWATCH} border="ui" flexDirection="row" flexWrap="wrap" gap="2u">
              <Text weight="bold">{surface}</Text>
              {TEXT_COLORS.map((name) => (
                <Text key={name} style={{ color: color[name] }}>
                  {name}
                </Text>
              ))}
            </Box>
          </div>
        ))}
      </Example>
      <Example title="Actions">
        {ACTIONS.flatMap((action) =>
          STATES.map((state) => (
            <div
              key={action + state}
              style={{ background: color[`${action}${state}`], color: color[`${action}Fg`], borderRadius: 8 }}
            >
              <Box {...SWATCH}>{action + state}</Box>
            </div>
          )),
        )}
      </Example>
      <Example title="Backgrounds">
        {Object.entries(backgrounds).map(([name, background]) => (
          <Box key={name} {...SWATCH} styles={background}>
            {name}
          </Box>
        ))}
      </Example>
      <Example title="Elevation">
        {Object.entries(shadows).map(([name, shadow]) => (
          <Box
            key={name}
            padding="3u"
            borderRadius="containerStandard"
            background="surfaceRaised"
            styles={shadow}
          >
            {name}
          </Box>
        ))}
      </Example>
      <Example title="Nested themes">
        <DarkTheme>
          {(dark) => (
            <Box {...SWATCH} gap="1u" background="surfaceRaised" styles={dark.styles}>
              Always dark
              <NestedTheme classicLightTheme="light">
                {(inner) => (
                  <Box {...SWATCH} background="surface" styles={inner.styles}>
                    Light in a light page
                  </Box>
                )}
              </NestedTheme>
            </Box>
          )}
        </DarkTheme>
      </Example>
    </>
  );
}
