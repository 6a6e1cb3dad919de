const STORAGE_KEYS = {
  camera_id: "dr.mc.camera_id",
  microphone_id: "dr.mc.microphone_id",
};

type DeviceChoiceKey = keyof typeof STORAGE_KEYS;

type ChoiceStorage = Pick<Storage, "getItem" | "setItem" | "removeItem">;

/** Remembers the chosen devices from one recording to the next. */
export class MediaDeviceChoiceStore {
  constructor(private readonly owner: { readonly localStorage: ChoiceStorage }) {}

  get(key: DeviceChoiceKey): string | undefined {
    return this.withStorage((storage) => storage.getItem(STORAGE_KEYS[key])) ?? undefined;
  }

  set(key: DeviceChoiceKey, deviceId: string): void {
    this.withStorage((storage) => storage.setItem(STORAGE_KEYS[key], deviceId));
  }

  remove(key: DeviceChoiceKey): void {
    this.withStorage((storage) => storage.removeItem(STORAGE_KEYS[key]));
  }

  clear(): void {
    this.remove("camera_id");
    this.remove("microphone_id");
  }

  private withStorage<T>(use: (storage: ChoiceStorage) => T): T | undefined {
    try {
      return use(this.owner.localStorage);
    } catch {
      // Storage may be full or forbidden, which only means that the user chooses again next time.
      return undefined;
    }
  }
}
