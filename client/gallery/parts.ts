/*
 * Lays out the specimens of the kit's parts as exhibits, each with its part, sign and word placed
 * by the part's traits.
 */
import { sizeOf } from "../../art/parts";
import { type Specimen, specimens } from "../../art/parts/specimens";
import { group, type Make, type Members } from "../../engine";
import { part, sign, styled, traitsOf, within } from "../res/ui/VQCommon";
import { type Exhibit, shelves } from "./shelves";

/** Room for the name of a small part. */
const NARROWEST = 336;

function exhibitOf({ name, look: { word, sign: key, ...wish }, title }: Specimen): Exhibit {
  const { width = sizeOf(name)[0], height = sizeOf(name)[1] } = wish;
  const { box, content, label = content, style } = traitsOf(name, wish);
  const declare = () => {
    const members: Members = { part: part(name, { ...wish, x: 0, y: 0, width, height }) };
    const color = name === "deckButton" ? String(style.fill) : undefined;
    if (key) members.sign = sign(key, 0, { ...within(content), color });
    if (word) members.word = styled(style)(word, { ...within(label), overflow: "visible" });
    // The margins make the group take up the height of `box`, not of the part. With a height of
    // 100 and a box from -20 that is 150 high, they are 20 above and 30 below, together 150.
    return group({ margin: [-box[1], 0, box[1] + box[3] - height, 0] }, members);
  };
  // Wide enough for the box and for the right end of a word, but kept between 336 and 1040.
  return {
    label: title,
    width: Math.min(1040, Math.max(NARROWEST, box[2], word ? label[0] + label[2] : 0)),
    declare,
  };
}

export const partsPage = (isDark: boolean): Make =>
  shelves(
    { [isDark ? "Parts on dark grounds" : "Parts on paper"]: specimens(isDark).map(exhibitOf) },
    isDark,
  );
