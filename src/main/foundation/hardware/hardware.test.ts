/*
 * These tests run the machine description and the graphics check against the foundation fixture,
 * with small fake `app` objects in place of the shell. The first table feeds getHardwareInfo two
 * cores of different speed and compares the whole result for each platform. The second stores an
 * earlier trigger, runs the check as on a Mac, and reads the settings back, so it judges the check
 * by what it leaves in the store.
 */
import { describe, expect, it } from "vitest";
import { createAppSettingsStore, HardwareAccelerationTrigger as Trigger } from "../stores/app_settings.ts";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { getGpuInfo } from "./gpu_info.ts";
import { runGpuDeviceSupportCheck } from "./hardware_acceleration.ts";
import { getHardwareInfo } from "./hardware_info.ts";

// The cores run at 3200 and 2400. Windows needs all cores to agree and so reports no speed, an
// Intel Mac takes the first core's 3200, and an arm64 Mac reports none whatever the cores say.
it.each([
  { name: "win32", arch: "x64", cpuClockSpeed: undefined, gpu: "basic" },
  { name: "darwin", arch: "x64", cpuClockSpeed: 3200, gpu: "complete" },
  { name: "darwin", arch: "arm64", cpuClockSpeed: undefined, gpu: "complete" },
] as const)(
  "describes a $name $arch machine whose cores differ in speed",
  async ({ name, arch, cpuClockSpeed, gpu }) => {
    // The fake returns the requested level as the device's name, so the expected `gpus` entry
    // shows which level was asked for.
    const info = await getHardwareInfo({
      ...(await createFoundationFixture()),
      app: { getGPUInfo: async (level) => ({ gpuDevice: [{ deviceString: level }] }) },
      getGpuInfo,
      platform: { name, arch, release: "", totalMemoryBytes: 16 * 2 ** 30 },
      processors: [3200, 2400].map((speed) => ({ model: "Chip", speed })),
    });
    expect(info).toEqual({
      cpuClockSpeed,
      cpuLogicalCores: 2,
      cpuModel: "Chip",
      gpus: [{ model: gpu }],
      totalSystemMemory: 16_384,
    });
  },
);

describe("the check for troublesome graphics hardware", () => {
  const mac = (machineModelName: string) => async () => ({
    machineModelName,
    auxAttributes: { amdSwitchable: true },
  });
  // getGpuInfo catches this rejection, reports it and gives undefined, so the check ends before it
  // writes a verdict.
  const unreadable = () => Promise.reject(new Error("GPU access not allowed"));
  const { DEVICE_SUPPORT_CHECK: CHECK, TROUBLESHOOTING_MENU_ITEM: USER } = Trigger;

  // Each `after` pair holds the stored setting and its trigger. In the rows with an earlier
  // trigger the iMac would earn true if it were examined, so false proves that the check was
  // skipped.
  it.each([
    { what: "disables on an affected iMac", gpu: mac("iMac"), after: [true, CHECK] },
    { what: "clears any other Mac", gpu: mac("MacBookPro"), after: [false, CHECK] },
    { what: "does not look twice", gpu: mac("iMac"), before: CHECK, after: [false, CHECK] },
    { what: "respects the user's choice", gpu: mac("iMac"), before: USER, after: [false, USER] },
    { what: "records nothing without information", gpu: unreadable, after: [false, undefined] },
  ])("$what", async ({ gpu, before, after }) => {
    const foundation = await createFoundationFixture({
      flags: ["ENABLE_AUTOMATIC_DISABLING_GPU_ACCELERATION_FOR_PROBLEMATIC_DEVICES"],
    });
    const appPersistedSettingsStore = createAppSettingsStore(foundation);
    appPersistedSettingsStore.set({ disableHardwareAccelerationTrigger: before });
    // The check may only record its verdict, so a call that turns acceleration off in the running
    // process fails the test.
    const app = { getGPUInfo: gpu, disableHardwareAcceleration: () => expect.unreachable() };

    await runGpuDeviceSupportCheck({
      ...foundation,
      app,
      appPersistedSettingsStore,
      platform: { name: "darwin" },
    });

    const settings = appPersistedSettingsStore.get();
    expect([settings.disableHardwareAcceleration, settings.disableHardwareAccelerationTrigger]).toEqual(
      after,
    );
  });
});
