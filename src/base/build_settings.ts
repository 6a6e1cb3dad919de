// Every value that belongs to a deployment and not to the program. docs/configuration.md describes them.

export const buildSettings = {
  /** The service's deployments. The web application of each is at "www." and its domain. */
  servers: {
    prod: { domain: "pelko.example", shortlinkHost: "link.pelko.example" },
    "prod-cn": { domain: "pelko-cn.example", shortlinkHost: "link.pelko-cn.example" },
    staging: { domain: "pelko-staging.example", shortlinkHost: "link.pelko-staging.example" },
    "staging-cn": { domain: "pelko-staging-cn.example", shortlinkHost: "link.pelko-staging-cn.example" },
    dev: { domain: "pelko-dev.example", shortlinkHost: "link.pelko-dev.example" },
  },
  /** The hosts under each domain from which files are downloaded. */
  downloadSubdomains: ["export-download", "media", "media-private", "upload"],
  /** The domains under which each test server runs third-party apps. They ask for that server's password too. */
  appsDomains: {
    staging: "pelko-apps-staging.example",
    "staging-cn": "pelko-apps-staging-cn.example",
    dev: "pelko-apps-dev.example",
  },

  /** Outside responses that get no added content security policy. A domain includes its subdomains. */
  untouchedResponses: {
    origins: [
      "https://challenges.cdn.example",
      "https://tags.example",
      "https://pay.example",
      "https://embeds.example",
    ],
    domains: ["pelko-apps.example", "captcha.example"],
  },

  /** What the network diagnostics probe when the server is a local one. */
  diagnosticsHost: "www.pelko.example",

  /** Serves the icons of design categories. The create-design menu draws its own for those it knows. */
  categoryIconHost: "category-icons.pelko.example",

  macAppStoreReviewUrl: "itms-apps://apps.store.example/app/id0000000000?action=write-review",
  microsoftStoreReviewUrl: "ms-windows-store://review/?ProductId=000000000000",

  /** Holds one folder of update files for each edition, as `npm run package` writes them to release/. */
  updateFeedUrl: "https://updates.pelko.example/desktop",

  /** Where errors and crash dumps go. The user part is the endpoint's public key. */
  crashReportEndpoint: "https://00000000000000000000000000000000@errors.pelko.example/1",
  /** The hosts by which pages tell their own errors from noise. */
  errorReporting: { relatedHosts: [] as string[], trackingHost: "", outsideScriptHost: "" },

  /** The advertising account to which the Microsoft Store build reports its conversions. */
  microsoftUet: { host: "", tagId: "" },

  /** The outside services that a page may feed, given a bootstrap that asks for it and the user's consent. */
  marketing: {
    baiduOrigin: "",
    brazeEndpoint: "",
    brazeSdk: { url: "", integrity: "" },
    optimizely: {
      origin: "",
      entityIds: {
        signup_submitted: "",
        signup_completed: "",
        login_submitted: "",
        login_success: "",
        password_changed: "",
        authenticating_item_clicked: "",
        homepage_visit: "",
        pre_signup_step_clicked: "",
      } as Record<string, string>,
    },
    sensorsDataSdk: { url: "", integrity: "" },
    tagManagerOrigin: "",
    /** The only origin on which the signals gateway runs. */
    webOrigin: "",
  },

  /** Opens the tab state that earlier versions wrote, so it must never change within a series of builds. */
  fallbackStoreKey: "5f3a9c1e7b2d48a6c0e4f8b1d7a3629e",

  /** The service's application id at a social network, written into exported images. */
  socialAppId: "000000000000000",
  /** The XML namespace of the advertising attribution record in exported images. */
  attributionNamespace: "https://ns.attribution.example/ads/1.0/",
};
