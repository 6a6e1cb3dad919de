/*
 * Pins the wire form of schemas from across the API with small literal examples. Most checks are
 * rows of label, schema, wire value and expected message, which itReadsAndWritesBack turns into
 * tests; the others call deserialize, serialize or create directly, where a rule works in one
 * direction or concerns a default. Two styles of wire form occur: compact ones with letter keys,
 * where "A?" holds the variant of a choice, and ones that spell out property names. A wire value
 * should change only when the format itself is meant to change, because data in the former shape
 * would no longer match.
 */
import { describe, expect, it } from "vitest";
import { itReadsAndWritesBack } from "../testing/wire_examples.ts";
import { AclRuleType, AclRuleTypeUtil } from "./access/document_acl.ts";
import { BrandUserRole, GroupUserRole } from "./account/account_enums.ts";
import { CountryCodeUtil } from "./account/country_code.ts";
import { ExternalBrandLink } from "./account/linked_account.ts";
import { AppVersionTarget } from "./app/app_version_target.ts";
import { AudioSourceRef } from "./audio/audio_record.ts";
import { AuthenticationPolicy } from "./auth/domains.ts";
import { BlueprintSet } from "./blueprint/blueprint.ts";
import { BrandCapabilities } from "./brand/brand.ts";
import { DesignPage } from "./content/page/design_page.ts";
import { DocumentContentSummary, SummaryDimensionUnit } from "./document/content_summary.ts";
import { FindDocumentsRequest } from "./document/document_requests.ts";
import { DimensionUnit, PageDimensions } from "./document/page_dimensions.ts";
import { ExportFormatSpec } from "./export/export_format.ts";
import { FontFamilyFiles, FontFileFormat, FontStyle } from "./font/font_files.ts";
import { GroupMembership } from "./group/group_membership.ts";
import { BlueprintFile } from "./media/resource_files.ts";
import { OauthTokenContainer } from "./oauth/oauth.ts";
import { OrganizationUserRole } from "./organization/organization.ts";
import { PhoneMessage, PhoneMessageChannel } from "./phone/phone_message.ts";
import { PrintProductSelection } from "./print/product_selection.ts";
import { UserPrivacyPreferenceInfo } from "./privacy/privacy_preference_info.ts";
import { Avatar } from "./profile/avatar.ts";
import { RiskContext } from "./risk/assessment.ts";
import { CreateShortlinkRequest, GetShortlinkResponse } from "./shortlink/shortlink.ts";
import { TimelineTransform } from "./timeline/geometry.ts";
import { MediaTransformation } from "./transformation/transformation.ts";
import { UserLockDetails } from "./user/user.ts";

// An enum value in a message is not the place of its wire letter in the alphabet: lockStatus 4 is
// written "F" and inviteMode 1 is "B", while domainCapturePolicy 1 is "A". When adding a row, take
// both sides from the schema instead of counting letters.
describe("account formats", () => {
  // The expected message may name just the properties a row is about: the group member row checks
  // role alone, though brand, group and user are on the wire as well. It can also show values the
  // wire lacks, such as isOriginal false on the avatar image or expiryMins 0 on the phone message,
  // which are filled in on reading. Plain wire objects with free keys, such as the headers of the
  // risk signals, become a Map.
  itReadsAndWritesBack([
    [
      "a custom short link",
      CreateShortlinkRequest,
      { "A?": "F", A: "https://a.example", G: "slug", H: "D1" },
      { requestType: "CUSTOM", targetUrl: "https://a.example", customSlug: "slug", documentId: "D1" },
    ],
    [
      "a resolved short link",
      GetShortlinkResponse,
      { A: "https://a.example", B: "B" },
      { targetUrl: "https://a.example", type: 2 },
    ],
    [
      "privacy preferences",
      UserPrivacyPreferenceInfo,
      { A: { A: "B", S: "E" }, B: true },
      { preferences: { directMarketing: 1, velmoraAppAnalytics: 4 }, profileUnderCreation: true },
    ],
    [
      "an avatar",
      Avatar,
      { A: [{ A: 50, B: "a.png" }], B: "C" },
      { images: [{ width: 50, url: "a.png", isOriginal: false }], status: 2 },
    ],
    [
      "risk signals",
      RiskContext,
      { G: "R1", C: { accept: "*/*" } },
      { assessmentId: "R1", headers: new Map([["accept", "*/*"]]) },
    ],
    ["an OAuth token", OauthTokenContainer, { "A?": "B", A: "t" }, { type: "ID_TOKEN", idToken: "t" }],
    [
      "a role in an organisation",
      OrganizationUserRole,
      { A: "O1", B: "U1", C: "D" },
      { organizationId: "O1", userId: "U1", role: 3 },
    ],
    [
      "a linked team",
      ExternalBrandLink,
      { A: "A", B: "B1", C: "x" },
      { source: 1, managingBrand: "B1", id: "x" },
    ],
    [
      "a locked user",
      UserLockDetails,
      { A: "F", C: "U1", D: 5 },
      { lockStatus: 4, requestingUser: "U1", creationDate: 5 },
    ],
    [
      "a team's capabilities",
      BrandCapabilities,
      { K: "B", D: ["OWNER"] },
      { inviteMode: 1, allowedMemberRoles: [BrandUserRole.OWNER] },
    ],
    [
      "a group member",
      GroupMembership,
      { brand: "B1", group: "G1", user: "U1", role: "ADMIN" },
      { role: GroupUserRole.ADMIN },
    ],
    [
      "a code sent to a phone",
      PhoneMessage,
      {
        type: "ONE_TIME_PASSWORD",
        locale: "en",
        to: "+15550100",
        preferredChannel: "DIRECT_SMS",
        code: "123456",
      },
      { type: "ONE_TIME_PASSWORD", preferredChannel: PhoneMessageChannel.DIRECT_SMS, expiryMins: 0 },
    ],
    [
      "a sign-in policy",
      AuthenticationPolicy,
      { C: "B1", A: "A", E: "C" },
      { ownerId: "B1", domainCapturePolicy: 1, domainCaptureConsentMode: 3 },
    ],
  ]);

  // Values count from 1, so AD is 1, AE is 2 and ZW is 249; ZZ and XK follow as 250 and 251, in
  // that order and not sorted. A code inserted among the alphabetical ones would shift all that
  // come after it. Handing deserialize straight to map means it has to work without its object as
  // this, and has to ignore the index and array that map passes as well.
  it("numbers the countries alphabetically, with the user-assigned codes last", () => {
    expect(["AD", "AE", "ZW", "ZZ", "XK"].map(CountryCodeUtil.deserialize)).toEqual([1, 2, 249, 250, 251]);
  });
});

// Several rows cover nesting: a blueprint holds resources that hold another blueprint, and a group
// element holds a rectangle. Letter keys are case-sensitive, as the group row shows: "c" is the
// contents of the group, whereas "C" inside the fill is its colour. Bytes travel as base64 text,
// so "AQI=" reads as the two bytes 1 and 2.
describe("design formats", () => {
  // Wire names and message names can differ: the destination written as "QUEUE" reads as
  // QUEUE_BUCKET. Units also depend on the schema, since PageDimensions writes PIXELS as the
  // letter "D" while the content summary spells out "INCHES".
  itReadsAndWritesBack([
    [
      "a deleted set of blueprints",
      BlueprintSet,
      { A: "S1", B: "U1", C: "B1", D: 1700, F: "P1", G: "D1", H: true, I: "C" },
      { id: "S1", createdDate: 1700, defaultBlueprintId: "P1", deleted: true, deletionStatus: 2 },
    ],
    [
      "an output to a queue",
      ExportFormatSpec,
      { type: "JPG", destination: { type: "QUEUE", queueName: "q" }, pages: [2], jpgQuality: 80 },
      { destination: { type: "QUEUE_BUCKET" }, jpgQuality: 80 },
    ],
    [
      "a font family",
      FontFamilyFiles,
      { A: "F1", C: "Sans", D: [{ style: "BOLD", files: [{ url: "b.woff2", format: "WOFF2" }] }] },
      { name: "Sans", fonts: [{ style: FontStyle.BOLD, files: [{ format: FontFileFormat.WOFF2 }] }] },
    ],
    [
      "a blueprint inside a blueprint",
      BlueprintFile,
      { A: "outer", D: { G: [{ A: "inner", F: "AQI=" }] } },
      { resources: { blueprints: [{ id: "inner", content: Uint8Array.of(1, 2) }] } },
    ],
    [
      "a keyframed transform",
      TimelineTransform,
      { A: [{ A: 1000, B: 0.5 }], C: "A" },
      { points: [{ timeUs: 1000, value: 0.5 }], timingFunction: 1 },
    ],
    [
      "page dimensions",
      PageDimensions,
      { A: 800, B: 600, C: "D" },
      { width: 800, height: 600, units: DimensionUnit.PIXELS },
    ],
    [
      "a content summary",
      DocumentContentSummary,
      {
        doctype: { type: "INLINE", width: 4, height: 3, units: "INCHES" },
        pages: [{ type: "CONCATENATED_FIXED", pages: [{ type: "FIXED", title: "Cover" }] }],
      },
      {
        doctype: { units: SummaryDimensionUnit.INCHES },
        pages: [{ pages: [{ title: "Cover", locked: false }] }],
      },
    ],
    [
      "a page with a group of elements",
      DesignPage,
      { "A?": "i", B: "Cover", E: [{ "A?": "H", D: 40, c: [{ "A?": "I", _: "r", a: { C: "#fff" } }] }] },
      {
        type: "FIXED",
        elements: [
          { type: "GROUP", width: 40, contents: [{ type: "RECT", id: "r", fill: { color: "#fff" } }] },
        ],
      },
    ],
    [
      "an app version",
      AppVersionTarget,
      { A: "app", B: { "A?": "B" } },
      { appId: "app", versionTarget: { type: "LATEST" } },
    ],
    [
      "a print selection",
      PrintProductSelection,
      { A: "mug", B: { size: { "A?": "B", A: "large" } } },
      { product: "mug", parameterValues: new Map([["size", { type: "PRODUCT_SIZE", choice: "large" }]]) },
    ],
    [
      "an image edit",
      MediaTransformation,
      { type: "CROP_AND_ROTATE", rotation: 90, flipX: true },
      { rotation: 90, flipX: true, flipY: false },
    ],
    ["the source of a track", AudioSourceRef, { A: "B", B: "s1" }, { source: 2, sourceId: "s1" }],
  ]);

  // create is called without values, so both entries in the output come from defaults. Comparing
  // text instead of objects fixes the key order too, with orderBy before limit, and fails if
  // another field were written, even one holding false or an empty list.
  it("fills in the declared defaults of a search", () => {
    const request = FindDocumentsRequest.serialize(FindDocumentsRequest.create());
    expect(JSON.stringify(request)).toBe('{"orderBy":"TIMESTAMP","limit":25}');
  });

  // Without an "A?" key the page falls back to FIXED. It can't be a row in the table above,
  // because a fixed page is written with "A?" set to "i" and so would not come back as the same
  // wire value.
  it("reads a page that names no kind as a fixed page", () => {
    expect(DesignPage.deserialize({ B: "Cover" })).toMatchObject({ type: "FIXED", title: "Cover" });
  });

  // Reading and writing differ here on purpose: SERVICE has to stay in the enum so that data
  // containing it still loads, while serialize throws for it. The call to serialize is wrapped in
  // a function so that expect can catch the error; called directly, it would throw before toThrow
  // is reached. toThrow with a string needs only a matching part of the message.
  it("reads a retired member but refuses to write it", () => {
    expect(AclRuleTypeUtil.deserialize("SERVICE")).toBe(AclRuleType.SERVICE);
    expect(() => AclRuleTypeUtil.serialize(AclRuleType.SERVICE)).toThrow("Unproducible enum value");
  });
});
