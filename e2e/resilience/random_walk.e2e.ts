import { checkExists } from "#base/preconditions.ts";
import { homePage } from "#e2e/app_shell/desktop.ts";
import { test } from "#e2e/fixtures.ts";
import { DISCARD_AFTER_MINUTES, Walk } from "./walk.ts";
import { HOME } from "./workspace_model.ts";

const WALKS = [
  { seed: 1, platform: "darwin" },
  { seed: 2, platform: "win32" },
  { seed: 3, platform: "darwin" },
  { seed: 4, platform: "win32" },
  { seed: 5, platform: "darwin" },
] as const;
const STEPS_PER_WALK = 200;

interface Step {
  readonly name: string;
  run(): Promise<void>;
}

type Pick = <T>(choices: readonly T[]) => T;

/** The same seed always makes the same choices. */
function createPick(seed: number): Pick {
  let state = seed;
  return (choices) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return checkExists(choices[Math.floor((state / 2 ** 32) * choices.length)]);
  };
}

/** One of the steps that are possible now. Those that start a page or a process come up less often. */
function chooseStep(walk: Walk, pick: Pick): Step {
  const window = pick(walk.model.windows);
  const [tab, otherTab] = [pick(window.tabs), pick(window.tabs)];
  const design = pick(walk.designs);
  const isDesign = tab !== HOME;
  const canDrag = isDesign && otherTab !== HOME && otherTab !== tab;

  const rows: [weight: number, isPossible: boolean, name: string, run: Step["run"]][] = [
    [160, true, `focus ${tab}`, () => walk.focus(window, tab)],
    [12, true, `open ${design.title}`, () => walk.open(window, design)],
    [8, isDesign, `close ${tab}`, () => walk.close(window, tab)],
    [8, walk.model.canReopen, "reopen", () => walk.reopen(window)],
    [12, canDrag, `drag ${tab} onto ${otherTab}`, () => walk.drag(window, tab, otherTab)],
    [4, isDesign, `move ${tab} to another window`, () => walk.switchWindow(window, tab)],
    [6, isDesign && tab !== window.focused, `kill the page of ${tab}`, () => walk.killPage(tab)],
    [1, true, "discard", () => walk.discardBackgroundTabs()],
    [1, true, "reload while offline", () => walk.reloadOffline(window)],
    [1, true, "switch team", () => walk.switchTeam()],
    [1, true, "restart", () => walk.restart()],
  ];
  return pick(
    rows.flatMap(([weight, isPossible, name, run]) =>
      Array<Step>(isPossible ? weight : 0).fill({ name, run }),
    ),
  );
}

for (const { seed, platform } of WALKS) {
  test(`the tab bars, the host and the model agree all along random walk ${seed}, as ${platform}`, async ({
    launch,
    service,
  }) => {
    test.slow();
    const app = await launch({
      platform,
      flags: { TAB_MAX_INACTIVE_MINUTES_ON_2048_MB_OR_LESS: DISCARD_AFTER_MINUTES },
      totalMemoryBytes: 2 ** 31,
    });
    await homePage(app);
    const walk = new Walk(app, service);
    const pick = createPick(seed);
    await walk.expectAgreement();

    for (let count = 1; count <= STEPS_PER_WALK; count++) {
      const { name, run } = chooseStep(walk, pick);
      await test.step(`${count}: ${name}`, async () => {
        await run();
        await walk.expectAgreement();
      });
    }
  });
}
