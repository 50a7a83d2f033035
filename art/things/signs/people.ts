/*
 * Builds the signs for people and talk as SVG strings, with later pieces painted over earlier
 * ones. Most figures come from the shared bust, which is given a fill and then placed and scaled,
 * and small marks and hearts come from marks.ts. Nothing is drawn until an entry is called.
 */
import { at, ink } from "../../svg";
import {
  azure,
  both,
  box,
  cinnabar,
  cream,
  disc,
  gold,
  jade,
  line,
  oval,
  paper,
  rod,
  shade,
  shape,
  shine,
  silver,
  skin,
  star,
  tan,
  wood,
} from "../brush";
import { bust } from "./first";
import { heart, mark } from "./marks";

/** Letters, talk and everybody one plays with. */
export const people = {
  // The front of the envelope comes last, so that the letter, whose lower corners reach y 18,
  // looks tucked into it.
  invitation: () =>
    shape("M-40-6L0-38L40-6V36H-40Z", "#C79A5B") +
    box(-28, -32, 56, 50, 5, paper.fill) +
    at(0, -10, heart, { scale: 0.42 }) +
    shape("M-40-6L-6 18Q0 22 6 18L40-6V30Q40 36 34 36H-34Q-40 36-40 30Z", paper.fill),
  worldChat: () =>
    shape("M-8-38H28Q42-38 42-24V-6Q42 8 32 8V24L16 8H-8Z", jade.fill) +
    shape(
      "M-28-24H6Q20-24 20-10V10Q20 24 6 24H-10L-26 40V24H-28Q-42 24-42 10V-10Q-42-24-28-24Z",
      paper.fill,
    ) +
    line("M-26-7H4M-26 8H-8", tan, 6),
  smile: () =>
    disc(0, 0, 38, gold.fill) +
    both(oval(13, -8, 4, 6, ink, 0)) +
    shape("M-20 8H20C18 32-18 32-20 8Z", cinnabar.dark, 4) +
    shine("M-26-14C-20-28-6-32 4-31C-8-28-18-22-26-14Z", 0.7),
  // The bust moves 8 to the left because the mark takes up x 10 to 44.
  addFriend: () => at(-8, 0, bust(jade.fill)) + mark("plus"),
  // The cross makes mark choose a red face, where the plus above gets a green one.
  blocked: () => at(-8, 0, bust(silver.fill)) + mark("cross"),
  team: () =>
    shape("M0-40L36-26V4C36 24 18 36 0 42C-18 36-36 24-36 4V-26Z", azure.fill) +
    shade("M0-38L34-25V4C34 22 18 34 0 39Z", 0.2) +
    shape(star(0, 0, 17, 8), gold.light, 4),
  // The companions are smaller and drawn first, so the leader in front overlaps them.
  teamUp: () =>
    both(at(24, 4, bust(azure.fill), { scale: 0.66 })) +
    at(0, 4, bust(cinnabar.fill), { scale: 0.92 }),
  room: () =>
    box(-34, -40, 68, 80, 6, wood.fill) +
    shape("M-22 40V-28H22V40Z", gold.light) +
    shape("M-22-28L8-18V44L-22 40Z", cinnabar.fill) +
    disc(0, 14, 4, gold.main, 3),
  leader: () =>
    at(0, 5, bust(cinnabar.fill), { scale: 0.94 }) +
    shape("M-20-21L-24-42L-10-32L0-45L10-32L24-42L20-21Z", gold.fill, 4.5),
  // One band is turned to four angles a quarter turn apart. Starting at 45 puts the bands on the
  // diagonals.
  help: () =>
    disc(0, 0, 39, paper.fill) +
    [45, 135, 225, 315]
      .map((turn) =>
        at(0, 0, shape("M-11-37Q0-41 11-37L5-15Q0-17-5-15Z", cinnabar.fill, 4), { rotate: turn }),
      )
      .join("") +
    disc(0, 0, 15, "#1B4055"),
  // The sleeve follows the hand to cover the wrist.
  donate: () =>
    disc(2, -22, 18, gold.fill) +
    box(-3, -27, 10, 10, 1, gold.dark, 3) +
    shape(
      "M-44 10H-26C-14 6-6 8 2 14H18Q26 16 22 24H2H24L38 12Q46 12 43 20L26 36Q22 40 14 40H-12L-26 34H-44Z",
      skin,
    ) +
    shape("M-45 6H-31V38H-45Z", cinnabar.fill),
  like: () =>
    shape(
      "M-16-4L-2-20V-36Q0-44 8-42Q16-38 14-26L11-12H32Q40-10 38-2Q42 4 36 10Q38 18 31 21Q32 30 22 32H-4L-16 27Z",
      gold.fill,
    ) + box(-38, -8, 22, 42, 5, cinnabar.fill),
  affinity: () => at(-8, -6, heart, { scale: 0.78 }) + at(22, 20, heart, { scale: 0.42 }),
  service: () =>
    rod("M-32 6V-2C-32-46 32-46 32-2V6", cream, 6, 4.5) +
    rod("M32 28Q32 39 8 39", cream, 5, 4) +
    both(box(22, -2, 20, 34, 8, cinnabar.fill)),
  // The plume's foot at y -20 disappears behind the helmet, whose top is at y -28.
  army: () =>
    rod("M0-38V-20", cinnabar.main, 9, 4) +
    shape("M-30 16C-34-16-18-28 0-28S34-16 30 16L20 38H8V14H-8V38H-20Z", silver.fill) +
    shade("M6-25C22-23 30-12 28 2H16Q16-16 6-25Z", 0.16) +
    shape("M-34 0H34V10Q0 2-34 10Z", gold.fill, 4),
};
