/*
 * Offers camera, microphone and screen in three menus and keeps no choice of its own. Options come
 * from the device and screen stores, the current value from selection, and a new choice goes to
 * selectionPresenter. Each Picker also reports its opening and closing to windowSize, as a menu
 * needs more room than the bar's own window gives it.
 */
import { observer } from "mobx-react-lite";
import { Button } from "#ui/base/button/button.tsx";
import { Select, type SelectProps } from "#ui/base/form/select/select.tsx";
import type { Icon } from "#ui/base/icons/create_icon.tsx";
import {
  CameraIcon,
  CameraOffIcon,
  MicrophoneIcon,
  MicrophoneOffIcon,
  ScreenShareIcon,
} from "#ui/base/icons/recording_icons.ts";
import { Popover } from "#ui/base/overlay/popover/popover.tsx";
import type { RecordingControl } from "../create_recording_control.ts";
import { type MediaDevice, NO_CAMERA_DEVICE, NO_MICROPHONE_DEVICE } from "../devices/media_device.ts";
import { MissionControlMessages as Messages } from "../messages.ts";
import type { WindowSizePresenter } from "../window_size_presenter.ts";

export const SourcePickers = observer(function SourcePickers({
  control,
  disabled,
}: {
  control: RecordingControl;
  disabled: boolean;
}) {
  // The select methods of selectionPresenter are passed on detached from it, so they have to be
  // bound.
  const { selection, selectionPresenter, windowSize } = control;
  const { cameras, microphones } = control.devices;
  const { screens } = control.screenStore;

  // The "off" entry comes last in the first two menus, so these have an option even with no device
  // connected. Screens have no such entry, which is why an empty list disables their picker. While
  // a device is still expected, its value is undefined: nothing is marked as chosen, and the
  // button shows the general icon.
  return (
    <>
      <Picker
        {...{ disabled, windowSize }}
        ariaLabel={Messages.availableCameras()}
        tooltipLabel={Messages.camera()}
        icon={CameraIcon}
        options={[...cameras.map(withIcon(CameraIcon)), withIcon(CameraOffIcon)(NO_CAMERA_DEVICE)]}
        value={selectionPresenter.isExpected("camera") ? undefined : selection.camera}
        onChoose={selectionPresenter.selectCamera}
      />
      <Picker
        {...{ disabled, windowSize }}
        ariaLabel={Messages.availableMicrophones()}
        tooltipLabel={Messages.microphone()}
        icon={MicrophoneIcon}
        options={[
          ...microphones.map(withIcon(MicrophoneIcon)),
          withIcon(MicrophoneOffIcon)(NO_MICROPHONE_DEVICE),
        ]}
        value={selectionPresenter.isExpected("microphone") ? undefined : selection.microphone}
        onChoose={selectionPresenter.selectMicrophone}
      />
      <Picker
        windowSize={windowSize}
        disabled={disabled || screens.length === 0}
        ariaLabel={Messages.selectScreen()}
        tooltipLabel={Messages.screen()}
        icon={ScreenShareIcon}
        options={screens.map((screen) => ({ value: screen, label: screen.name, icon: ScreenShareIcon }))}
        value={selection.screen}
        onChoose={selectionPresenter.selectScreen}
      />
    </>
  );
});

/**
 * Returns a function, so that one icon can be mapped over a list or applied to the single "off"
 * entry.
 */
function withIcon(icon: Icon) {
  return (device: MediaDevice) => ({ value: device, label: device.label, icon });
}

interface PickerProps<Value> extends SelectProps<Value> {
  /** Also called for what is chosen already, as that may not yet be what is remembered. */
  onChoose: (value: Value) => void;
  /**
   * Also the key under which windowSize counts this picker as open. It has to differ between
   * pickers, or closing one would drop the entry of another that is still open.
   */
  ariaLabel: string;
  /** Where no option is chosen, or the chosen one has no icon. */
  icon: Icon;
  windowSize: WindowSizePresenter;
}

const Picker = observer(function Picker<Value>({ icon, onChoose, windowSize, ...props }: PickerProps<Value>) {
  // Where the window grew decides where things open: "top" puts the menu at "top-end".
  const { isPointerInside, roomSide } = windowSize;
  return (
    <Select
      {...props}
      closeOnSelect
      onSelectOption={({ value }) => onChoose(value)}
      // Without the pointer, the window has no room but the bar's own.
      tooltipPlacement={isPointerInside ? roomSide : "right"}
      onOpen={() => windowSize.onPickerOpen(props.ariaLabel)}
      onClose={() => windowSize.onPickerClose(props.ariaLabel)}
      renderTrigger={(trigger) => {
        // One option at most is chosen here. With none, chosen is undefined, so the fallback icon
        // is used and there is no hidden text.
        const [chosen] = trigger.selectedOptions;
        return (
          <Button {...trigger} variant="tertiary" icon={chosen?.icon ?? icon} hiddenText={chosen?.label} />
        );
      }}
      // The room that the window gains comes a moment after the menu, which must not flip for the lack of it.
      renderContainer={(container) => (
        <Popover
          {...container}
          placement={`${roomSide}-end`}
          offset="1.5u"
          minWidth="trigger"
          maxWidth="52u"
          allowFlip={false}
        />
      )}
    />
  );
});
