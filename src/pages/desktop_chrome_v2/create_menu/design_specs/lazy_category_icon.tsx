/*
 * Draws the icon of a design category from its address. Addresses of known files on the category
 * icon host are answered with a glyph bundled here, and others are shown as an image loaded from
 * the address itself. The table behind this is built once, when the module loads, and rendering
 * only looks things up in it. The glyphs are static imports, so whoever imports this module gets
 * them all.
 */
import bookImage from "lucide-static/icons/book-image.svg";
import bookOpen from "lucide-static/icons/book-open.svg";
import bookmark from "lucide-static/icons/bookmark.svg";
import briefcaseBusiness from "lucide-static/icons/briefcase-business.svg";
import camera from "lucide-static/icons/camera.svg";
import chartColumn from "lucide-static/icons/chart-column.svg";
import clapperboard from "lucide-static/icons/clapperboard.svg";
import coffee from "lucide-static/icons/coffee.svg";
import fileText from "lucide-static/icons/file-text.svg";
import frame from "lucide-static/icons/frame.svg";
import globe from "lucide-static/icons/globe.svg";
import hexagon from "lucide-static/icons/hexagon.svg";
import idCard from "lucide-static/icons/id-card.svg";
import mail from "lucide-static/icons/mail.svg";
import mailbox from "lucide-static/icons/mailbox.svg";
import map from "lucide-static/icons/map.svg";
import messageSquareText from "lucide-static/icons/message-square-text.svg";
import messagesSquare from "lucide-static/icons/messages-square.svg";
import monitor from "lucide-static/icons/monitor.svg";
import newspaper from "lucide-static/icons/newspaper.svg";
import notebookText from "lucide-static/icons/notebook-text.svg";
import palette from "lucide-static/icons/palette.svg";
import pin from "lucide-static/icons/pin.svg";
import rectangleEllipsis from "lucide-static/icons/rectangle-ellipsis.svg";
import rss from "lucide-static/icons/rss.svg";
import shirt from "lucide-static/icons/shirt.svg";
import shoppingBag from "lucide-static/icons/shopping-bag.svg";
import smartphone from "lucide-static/icons/smartphone.svg";
import sticker from "lucide-static/icons/sticker.svg";
import tablet from "lucide-static/icons/tablet.svg";
import tag from "lucide-static/icons/tag.svg";
import tags from "lucide-static/icons/tags.svg";
import timer from "lucide-static/icons/timer.svg";
import users from "lucide-static/icons/users.svg";
import video from "lucide-static/icons/video.svg";
import { buildSettings } from "#base/build_settings.ts";
import { createIcon, type Icon } from "#ui/base/icons/create_icon.tsx";
import { ImageIcon, LandscapeIcon, PortraitIcon } from "../icons.ts";
import { IconImage } from "./icon_image.tsx";

/**
 * Called while the module loads and not during a render, so a given address keeps the same
 * component type. A type made anew in each render would have React unmount and remount the icon.
 */
const icon = (medium: string) => createIcon({ medium });

/** By the service's file names. Other companies' logos get a neutral glyph. */
const ICONS: Record<string, Icon> = {
  "Business-card.svg": icon(idCard),
  "pelko.svg": icon(palette),
  "Card.svg": icon(mail),
  "icon-chart-column.svg": icon(chartColumn),
  "icon-desktop.svg": icon(monitor),
  "icon-facebook.svg": icon(users),
  "icon-image.svg": ImageIcon,
  "icon-instagram-color.svg": icon(camera),
  "icon-linkedin.svg": icon(briefcaseBusiness),
  "icon-mobile.svg": icon(smartphone),
  "icon-pinterest.svg": icon(pin),
  "icon-print-bookmark.svg": icon(bookmark),
  "icon-print-canvas.svg": icon(frame),
  "icon-print-card.svg": icon(mail),
  "icon-print-document.svg": icon(fileText),
  "icon-print-flyer.svg": icon(newspaper),
  "icon-print-folded-card.svg": icon(bookOpen),
  "icon-print-hoodie.inline.svg": icon(shirt),
  "icon-print-mug.svg": icon(coffee),
  "icon-print-photobook.svg": icon(bookImage),
  "icon-print-postcard.svg": icon(mailbox),
  "postcard.svg": icon(mailbox),
  "icon-print-sign.inline.svg": LandscapeIcon,
  "icon-print-sticker-oval.svg": icon(sticker),
  "icon-print-tag.svg": icon(tag),
  "icon-print-trifold.svg": icon(map),
  "icon-print-tshirt.svg": icon(shirt),
  "icon-productLabel.svg": icon(tags),
  "icon-snapchat.svg": icon(timer),
  "icon-sweatshirt-medium.svg": icon(shirt),
  "icon-tablet.svg": icon(tablet),
  "icon-tote-bag-medium.svg": icon(shoppingBag),
  "icon-video.svg": icon(video),
  "icon-whatsapp-colour.svg": icon(messagesSquare),
  "Logo-01.svg": icon(hexagon),
  "wide-rectangle.svg": icon(rectangleEllipsis),
  "Poster.svg": PortraitIcon,
  "rack-card.svg": icon(notebookText),
  "tumblr2-01.svg": icon(rss),
  "twitter.svg": icon(messageSquareText),
  "website.svg": icon(globe),
  "youtube_logo_youtube_192px_clr.svg": icon(clapperboard),
};

/**
 * Keyed by the full address, such as the host followed by `/icons/icon-video.svg`, and matched
 * exactly. An address with another scheme, other capitals or a query string finds nothing here. To
 * cover a new file, add its name to `ICONS`; two names may share a drawing, as the two postcard
 * files do.
 */
const categoryIconTable = new Map(
  Object.entries(ICONS).map(([file, Icon]) => [
    `https://${buildSettings.categoryIconHost}/icons/${file}`,
    Icon,
  ]),
);

/**
 * An unknown address is no error: it falls back to the picture itself, so the service can bring in
 * new icons before this table knows them.
 */
export function BuiltInCategoryIcon({ url }: { url: string }) {
  // The capital letter matters, since JSX takes a lower-case tag for an HTML element.
  const BuiltIn = categoryIconTable.get(url);
  // Only the built-in glyph is given a tone. `IconImage` takes nothing but the address.
  return BuiltIn ? <BuiltIn tone="content" /> : <IconImage url={url} />;
}
