/*
 * Adds a component to the text of a WiX project by plain string replacement. The component's
 * registry values define one document class with an icon and an open command, and list that class
 * under the extension of each file association.
 */
import { checkState } from "#base/preconditions.ts";
import { FILE_ASSOCIATIONS } from "./file_associations.ts";

const COMPONENTS = '<ComponentGroup Id="ProductComponents" Directory="APPLICATIONFOLDER">';
const DOCUMENT_CLASS = "Pelko.Document";

/**
 * Nothing is escaped here, so quotes inside a value must arrive as `&quot;`.
 */
const registryValue = (key: string, value: string, attributes = "") =>
  `<RegistryValue Root="HKLM" Key="Software\\Classes\\${key}" Type="string" Value="${value}" ${attributes}/>`;

/** A WiX project that lists the application under "Open with", as packaging/open_with.nsh does in the other installer. */
export function offerToOpenDocuments(project: string): string {
  // Without this check, `replace` would return the project unchanged when the tag is absent.
  checkState(project.includes(COMPONENTS), "The builder lays out its MSI projects differently now.");
  const component = [
    '<Component Id="OpenWith" Guid="242D9D52-7510-429D-B1AA-BBEA7C0179DF">',
    registryValue(`${DOCUMENT_CLASS}\\DefaultIcon`, "[#mainExecutable],0", 'KeyPath="yes"'),
    registryValue(`${DOCUMENT_CLASS}\\shell\\open\\command`, "&quot;[#mainExecutable]&quot; &quot;%1&quot;"),
    ...FILE_ASSOCIATIONS.map(({ ext }) =>
      registryValue(`.${ext}\\OpenWithProgids`, "", `Name="${DOCUMENT_CLASS}"`),
    ),
    "</Component>",
  ];
  return project.replace(COMPONENTS, [COMPONENTS, ...component].join("\n"));
}
