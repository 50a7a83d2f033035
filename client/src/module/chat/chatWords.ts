/** What is typed, and what our own signs in it become. */
import { escapeMarkup } from "../../../../engine/text/markup";
import { ChatShareTypeEm } from "../../../message/enums";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { lookOf } from "../item/rewardLook";

/** A moving picture, a still one, a share. */
const SIGNS = /;\/\/emoji\/\d+\/\/;|\[#\d+\/\]|\?\/\/xyz\/\d+_\w+\/\/\?/g;
const SHARE = /\?\/\/xyz\/(\d+)_(\w+)\/\/\?/g;
/** A moving picture is as high as four lines. */
const MOST_MOVING = 1;
/** A moving picture is drawn so large, and empty so far above, beside and below. */
const WHOLE = 256;
const EMPTY_EDGES = [60, 0, 50, 0];
/** The ids of the titles' items follow theirs. */
const TITLE_ITEMS = 7600;

/** Kind of the links that lead to a share. */
export const SHARE_LINK = "share";
const LINK_ON_PAPER = "#2A5F78";

/**
 * A player's words as markup that shows them letter for letter, but for our own signs. The bar is
 * written as a code too: lines of the game are parted by it.
 */
export function asTyped(typed: string): string {
  let [done, from, moving] = ["", 0, 0];
  for (const { 0: sign, index } of typed.matchAll(SIGNS)) {
    const isTooMuch = sign.startsWith(";") && ++moving > MOST_MOVING;
    done += escaped(typed.slice(from, index)) + (isTooMuch ? spelt(sign) : sign);
    from = index + sign.length;
  }
  return done + escaped(typed.slice(from));
}

const escaped = (words: string): string => escapeMarkup(words).replaceAll("|", "&#124;");

/** Written so that nothing reads it as a sign again. */
const spelt = (sign: string): string => `&#${sign.charCodeAt(0)};${escaped(sign.slice(1))}`;

/**
 * The markup of a line's content with its pictures, and links for what it shares: without a colour
 * they are plain words. `size` is that of a moving picture.
 */
export function pictured(
  content: string,
  size = WHOLE,
  scale = 0.8,
  linkColour = LINK_ON_PAPER,
): string {
  const offsets = EMPTY_EDGES.map((edge) => (-edge * size) / WHOLE);
  const moving = StringUtils.convertEmoji(content, size, offsets);
  return StringUtils.convertExpress(moving, scale).replace(
    SHARE,
    (sign, type: string, id: string) => {
      const name = shareName(Number(type), id);
      if (!name) return spelt(sign);
      const words = `&#91;${escapeMarkup(name)}&#93;`;
      const link = `<a href='${SHARE_LINK},${type},${id}' style='color:${linkColour}'>`;
      return linkColour ? `${link}${words}</a>` : words;
    },
  );
}

const PICTURES = "dynamic/VQchat/";

/** A blank, and then so many pictures: the first `cur` of them lit. */
export function getStateHtmlImg(
  cur: number | string,
  max: number,
  imgpaths: string[] = [],
): string {
  const [inactive, active] = imgpaths.length < 2 ? ["person.png", "person_active.png"] : imgpaths;
  const picture = (name: string) =>
    `<img src='${PICTURES}${name}' style='width:32px;height:32px;'/>&nbsp;`;
  const pictures = Array.from({ length: max }, (_, i) =>
    picture(Number(cur) > i ? active : inactive),
  );
  return `&nbsp;${pictures.join("")}`;
}

/**
 * The reward key of a shared thing: every kind of thing has keys of its own. Behind it may stand which
 * of its kind it is.
 */
export const shareKey = (type: ChatShareTypeEm, id: string): number =>
  Number(id.split("_")[0]) + (type === ChatShareTypeEm.Title ? TITLE_ITEMS : 0);

export function shareName(type: ChatShareTypeEm, id: string): string {
  const isKind = type >= ChatShareTypeEm.Start && type < ChatShareTypeEm.End;
  const key = shareKey(type, id);
  return isKind && Number.isInteger(key) && lookOf(key) ? ItemMgr.getItemName(key) : "";
}
