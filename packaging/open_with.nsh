# Lists the application under "Open with". The builder's own associations would make it the default for each type,
# and leave that behind when it is uninstalled.

!define DOCUMENT_CLASS "Pelko.Document"

# Keep these in step with scripts/package/file_associations.ts.
!macro forEachDocumentType ACTION
  !insertmacro ${ACTION} "png"
  !insertmacro ${ACTION} "jpg"
  !insertmacro ${ACTION} "jpeg"
  !insertmacro ${ACTION} "gif"
  !insertmacro ${ACTION} "webp"
  !insertmacro ${ACTION} "heic"
  !insertmacro ${ACTION} "svg"
  !insertmacro ${ACTION} "pdf"
  !insertmacro ${ACTION} "pptx"
  !insertmacro ${ACTION} "docx"
  !insertmacro ${ACTION} "mp4"
  !insertmacro ${ACTION} "mov"
!macroend

!macro offerToOpen EXTENSION
  WriteRegStr SHELL_CONTEXT "Software\Classes\.${EXTENSION}\OpenWithProgids" "${DOCUMENT_CLASS}" ""
!macroend

!macro withdrawOffer EXTENSION
  DeleteRegValue SHELL_CONTEXT "Software\Classes\.${EXTENSION}\OpenWithProgids" "${DOCUMENT_CLASS}"
!macroend

!macro customInstall
  WriteRegStr SHELL_CONTEXT "Software\Classes\${DOCUMENT_CLASS}\DefaultIcon" "" "$appExe,0"
  WriteRegStr SHELL_CONTEXT "Software\Classes\${DOCUMENT_CLASS}\shell\open\command" "" '"$appExe" "%1"'
  !insertmacro forEachDocumentType offerToOpen
!macroend

!macro customUnInstall
  !insertmacro forEachDocumentType withdrawOffer
  DeleteRegKey SHELL_CONTEXT "Software\Classes\${DOCUMENT_CLASS}"
!macroend
