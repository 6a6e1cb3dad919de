import { expect, test } from "#e2e/fixtures.ts";
import { HOME } from "#e2e/workspace.ts";
import { Chance } from "./chance.ts";
import { launchForWalk, Walk } from "./walk.ts";

/** With these seeds every kind of step comes up in every walk, which the test checks. */
const WALKS = [
  { seed: 2, platform: "win32" },
  { seed: 3, platform: "darwin" },
  { seed: 4, platform: "win32" },
  { seed: 5, platform: "darwin" },
  { seed: 6, platform: "darwin" },
] as const;
const STEPS_PER_WALK = 200;

/**
 * How often each thing happens in one walk. All other steps change the focus, which costs a twentieth of a page
 * load and a two-hundredth of a restart, and which loads the tabs that were discarded or killed.
 */
const QUOTAS = {
  open: 14,
  close: 8,
  reopen: 5,
  drag: 10,
  move: 6,
  killInBackground: 4,
  killInFront: 4,
  discard: 2,
  goOffline: 2,
  switchTeam: 2,
  restart: 1,
};
type Kind = keyof typeof QUOTAS;

interface Step {
  readonly kind?: Kind;
  readonly name: string;
  run(): Promise<void>;
}

/** What could be done now to a window, a tab and a design that are picked at random. */
function possibleSteps(walk: Walk, chance: Chance): Step[] {
  const { model } = walk;
  const window = chance.pick(model.windows);
  const { focused } = window;
  const tab = chance.pick(window.tabs);
  const otherTab = window.tabs.findLast((title) => title !== HOME && title !== tab);
  const design = chance.pick(walk.designs);
  const isDesign = tab !== HOME;

  const steps: (Step | false)[] = [
    { name: `focus ${tab}`, run: () => walk.focus(window, tab) },
    { name: "focus the next tab", run: () => walk.focusNext(window) },
    !model.isInFront(design.title) && {
      kind: "open",
      name: `open ${design.title}`,
      run: () => walk.open(window, design),
    },
    isDesign && { kind: "close", name: `close ${tab}`, run: () => walk.close(window, tab) },
    model.canReopen && { kind: "reopen", name: "reopen", run: () => walk.reopen(window) },
    isDesign &&
      otherTab !== undefined && {
        kind: "drag",
        name: `drag ${tab} onto ${otherTab}`,
        run: () => walk.drag(window, tab, otherTab),
      },
    isDesign && {
      kind: "move",
      name: `move ${tab} to another window`,
      run: () => walk.switchWindow(window, tab),
    },
    isDesign &&
      tab !== focused && { kind: "killInBackground", name: `kill ${tab}`, run: () => walk.killPage(tab) },
    model.designs.length > 0 && {
      kind: "killInFront",
      name: `kill ${focused}, in front`,
      run: () => walk.killPage(focused),
    },
    model.designs.length > 1 && { kind: "discard", name: "discard", run: () => walk.discardBackgroundTabs() },
    { kind: "goOffline", name: "reload while offline", run: () => walk.reloadOffline(window) },
    model.designs.length > 0 && { kind: "switchTeam", name: "switch team", run: () => walk.switchTeam() },
    model.designs.length > 1 && { kind: "restart", name: "restart", run: () => walk.restart() },
  ];
  return steps.filter((step) => step !== false);
}

for (const { seed, platform } of WALKS) {
  test(`the tab bars, the host and the model agree all along random walk ${seed}, as ${platform}`, async ({
    launch,
    service,
  }) => {
    test.slow();
    const app = await launchForWalk(launch, platform);
    const walk = new Walk(app, service);
    const chance = new Chance(seed);
    await walk.expectAgreement();

    const taken: Kind[] = [];
    const quotaLeft = (kind: Kind) => QUOTAS[kind] - taken.filter((other) => other === kind).length;
    for (let count = 1; count <= STEPS_PER_WALK; count++) {
      // Changes of focus thin out towards the end, so that what is left of the quotas gets its turn.
      const weightOf = ({ kind }: Step) =>
        kind ? quotaLeft(kind) : Math.ceil((STEPS_PER_WALK + 1 - count) / 4);
      const { kind, name, run } = chance.pickWeighted(possibleSteps(walk, chance), weightOf);
      if (kind) taken.push(kind);
      await test.step(`${count}: ${name}`, async () => {
        await run();
        await walk.expectAgreement();
      });
    }

    expect(new Set(taken), "the kinds of step that came up").toEqual(new Set(Object.keys(QUOTAS)));

    // A bar that loads asks the host for its tabs, so this shows them without anything that it had remembered.
    for (const window of walk.model.windows) await walk.reload(window);
    await walk.expectAgreement();
  });
}
