/*
 * Draws what is worn on the head, on top of the hair. `headdress` puts the cap of hair first and
 * then the entry for the look's headgear, so hats cover the hair beneath them. Within an entry,
 * too, later shapes lie over earlier ones, and the view mostly decides between an open face and a
 * closed back. Ends that swing, such as pigtails or the knot of a headband, are drawn by `locks`
 * and are not repeated here.
 */
import { circle, ellipse, glow, ink, path, rect, vertical } from "../svg";
import { cap, hairPaint } from "./hair";
import { scarves, type Headgear, type Look } from "./look";
import { both, fine, line, stroke, type View } from "./puppet";
import { robePaint } from "./robes";

const gold = "#FFC53D";
const iron = vertical("#D6E2E5", "#7E929B", "#4E616B");

const pin = stroke("M-32-252L34-240", ink, 11) + stroke("M-32-252L34-240", "#7BDAC4", 4);

/**
 * 1.257 is about a fifth of a full turn in radians, so the petals stand 72 degrees apart. The
 * first is straight above the middle: for -44,-220 it lies at -44,-229. The yellow centre comes
 * last and covers where they meet.
 */
const flower = (x: number, y: number): string =>
  [0, 1, 2, 3, 4]
    .map((i) =>
      circle(x + 9 * Math.sin(i * 1.257), y - 9 * Math.cos(i * 1.257), 7, "#FF9DB8", fine),
    )
    .join("") + circle(x, y, 6, gold);

/** What sits on the head, over the hair. */
const headgears: Record<Headgear, (look: Look, view: View) => string> = {
  strawHat: (_, view) => {
    // Closes the outline begun below, so both variants must carry on from 104,-190 and end at
    // -104,-190. In front the edge arches up to -198 in the middle and frees the face; at the back
    // it sinks to -156 and covers the nape.
    const brim =
      view === "front"
        ? "Q104-180 90-182Q0-214-90-182Q-104-180-104-190Z"
        : "Q60-156 0-156T-104-190Z";
    return (
      path(
        `M-104-190Q-96-200-60-226Q-20-262 0-268Q20-262 60-226Q96-200 104-190${brim}`,
        vertical("#F6D58A", "#C98C3C"),
        line,
      ) +
      stroke(
        view === "front"
          ? "M0-264V-208M-10-260L-44-202M10-260L44-202M-68-216Q0-246 68-216"
          : "M0-264V-164M-10-260L-48-172M10-260L48-172M-68-216Q0-228 68-216M-86-200Q0-190 86-200",
        "#A86C2A",
        4,
      ) +
      path("M-58-220Q-24-252-6-260Q-32-232-46-204L-90-193Z", "#fff", { opacity: 0.24 }) +
      circle(0, -268, 10, "#E24A32", fine)
    );
  },

  topknot: (look) =>
    circle(0, -252, 21, hairPaint(look), line) + stroke("M-13-236H13", gold, 9) + pin,

  // The front outline turns back on itself at the lower corners and leaves an opening for the
  // face, while the back is one closed shape. The paint is that of the robe, so the two match.
  hood: (look, view) =>
    path(
      view === "front"
        ? "M-70-142C-84-250-34-268 0-268S84-250 70-142L52-146C62-206 42-216 6-216S-56-206-48-146Z"
        : "M-72-138C-84-250-34-268 0-268S84-250 72-138Q0-112-72-138Z",
      robePaint(look),
      line,
    ) +
    (view === "front"
      ? stroke("M-54-160C-60-208-36-222 6-222S66-208 58-160", "#FFE9A0", 4)
      : stroke("M0-262Q-8-190-2-130", ink, 4)),

  // The brim is centred: it starts at -74 and is 148 wide. The lamp and its glow sit to the right
  // of the middle and belong to the front only.
  lampHelmet: (_, view) =>
    path("M-62-192C-64-262 64-262 62-192Z", vertical("#FFDE7A", "#D98A1E"), line) +
    stroke("M-36-222Q-24-236-6-238", "#FFF6D0", 6) +
    rect(-74, -200, 148, 16, 8, "#C9720F", line) +
    (view === "front"
      ? circle(12, -219, 19, "#FFFBE0", line) + glow(12, -219, 60, 60, "#FFF0B0", 0.7)
      : stroke("M0-240V-204", "#A85A12", 5)),

  // Only the parting of the hair; the pigtails themselves come from `locks`.
  pigtails: (_, view) => stroke(view === "front" ? "M15-236V-208" : "M0-236V-134", "#3A2014", 4),

  headband: (look) =>
    path("M-58-206Q0-228 58-206V-188Q0-210-58-188Z", vertical(...scarves[look.scarf]), fine),

  gauzeCap: (_, view) =>
    path(
      "M-58-188C-60-216-56-224-44-226C-42-268 42-268 44-226C56-224 60-216 58-188Q0-210-58-188Z",
      vertical("#6A8798", "#263A46"),
      line,
    ) +
    stroke("M-42-222Q0-238 42-222", ink, 4) +
    (view === "front" ? rect(4, -222, 16, 16, 4, "#7FE0C0", fine) : ""),

  // The plume is drawn first so that the helmet hides its foot. In front the cheek pieces reach
  // down beside an open face, and from behind the lower edge curves down over the neck.
  ironHelmet: (_, view) =>
    path(
      "M-6-242C-6-260-24-266-46-260C-44-288-8-300 8-274C14-262 12-250 8-242Z",
      vertical("#FF8B6B", "#C4361F"),
      line,
    ) +
    path(
      view === "front"
        ? "M-62-188C-66-262 66-262 62-188L68-146L50-152V-188Q0-206-50-188V-152L-68-146Z"
        : "M-62-188C-66-262 66-262 62-188L68-142Q0-112-68-142Z",
      iron,
      line,
    ) +
    stroke("M-56-202Q0-220 56-202", gold, 6) +
    (view === "front"
      ? path("M12-236L24-214L12-198L0-214Z", "#E24A32", fine)
      : stroke("M-62-180Q0-160 62-180M-64-160Q0-138 64-160", "#33454F", 4)),

  // The fur rim comes after the crown and overlaps its lower edge at -206, which hides the seam.
  furHat: (_, view) =>
    path("M-52-206C-56-272 56-272 52-206Z", vertical("#D9604A", "#8A2E20"), line) +
    path(
      "M-66-198C-74-222-52-228-40-218C-28-230-10-230 0-222C10-230 28-230 40-218C52-228 74-222 66-198C66-180 50-182 40-188C28-180 10-182 0-188C-10-182-28-180-40-188C-50-182-66-180-66-198Z",
      vertical("#FFF8E8", "#DCC499"),
      line,
    ) +
    (view === "front" ? circle(12, -236, 8, gold, fine) : ""),

  roundCap: (_, view) =>
    path("M-58-196C-60-266 60-266 58-196Q0-214-58-196Z", vertical("#9A6BC8", "#4E2C78"), line) +
    stroke("M0-244V-212M-30-236Q-38-222-40-208M30-236Q38-222 40-208", "#3A1E5C", 4) +
    path("M-60-208Q0-228 60-208V-190Q0-212-60-190Z", gold, line) +
    circle(0, -252, 9, "#E24A32", fine) +
    (view === "front" ? ellipse(12, -208, 7, 8, "#A6E6C8", fine) : ""),

  // The flower is drawn on one side only, and last, so that it lies over the left bun.
  flowerPins: (look) =>
    circle(-26, -242, 20, hairPaint(look), line) +
    circle(26, -242, 20, hairPaint(look), line) +
    flower(-44, -220),

  // Ignores the view, so the knot stays on the same side of the drawing in front and behind.
  kerchief: () =>
    path("M-62-186C-66-262 66-262 62-186Q0-214-62-186Z", vertical("#F6FAFF", "#A9C3E2"), line) +
    stroke("M-56-204Q0-232 56-204", "#4F78B4", 8) +
    path("M40-236L66-268L72-238L98-240L60-214Z", vertical("#F6FAFF", "#A9C3E2"), line) +
    circle(52, -228, 9, "#4F78B4", fine),

  // The side wings start at 40, within the crown, which is painted afterwards and covers their
  // inner ends.
  courtHat: (_, view) =>
    both(path("M40-232Q80-246 110-238V-222Q80-228 42-214Z", vertical("#6A4A8E", "#32204E"), line)) +
    path(
      "M-58-194C-60-236-52-240-42-240C-40-284 40-284 42-240C52-240 60-236 58-194Q0-216-58-194Z",
      vertical("#7E58AC", "#3A2460"),
      line,
    ) +
    stroke("M-42-236Q0-252 42-236", gold, 7) +
    (view === "front" ? circle(6, -256, 10, "#7BDAC4", fine) : ""),

  // The horns come before the helmet so that its dome covers their roots. The ears of `foxHood`
  // rely on the same order.
  hornedHelmet: (_, view) =>
    both(
      path(
        "M48-222C82-222 96-246 92-282C76-262 58-256 42-250Z",
        vertical("#FFF6DC", "#D9B070"),
        line,
      ),
    ) +
    path(
      view === "front"
        ? "M-62-188C-66-266 66-266 62-188L68-146L50-152V-188Q0-206-50-188V-152L-68-146Z"
        : "M-62-188C-66-266 66-266 62-188L68-142Q0-112-68-142Z",
      vertical("#FFD48A", "#A85E24"),
      line,
    ) +
    stroke("M-56-202Q0-222 56-202M0-246V-212", "#8A4A1C", 6) +
    circle(0, -252, 10, "#E24A32", fine),

  foxHood: (_, view) =>
    both(
      path("M24-244L62-294L70-226Z", vertical("#FFFFFF", "#C2DAEA"), line) +
        path("M38-246L58-274L60-236Z", "#FFB9C4"),
    ) +
    path(
      view === "front"
        ? "M-70-142C-86-250-34-266 0-266S86-250 70-142L52-146C62-206 42-216 6-216S-56-206-48-146Z"
        : "M-72-138C-86-250-34-266 0-266S86-250 72-138Q0-112-72-138Z",
      vertical("#FFFFFF", "#BCD6E8"),
      line,
    ) +
    (view === "front"
      ? stroke("M-54-160C-60-208-36-222 6-222S66-208 58-160", "#E4F1FA", 6)
      : stroke("M-30-210L-24-200M20-190L26-180M-10-160L-4-150", "#8FB0C8", 5)),

  // The glow is painted before the lantern and so shines from behind it instead of veiling it.
  lampBun: (look) =>
    circle(-30, -244, 19, hairPaint(look), line) +
    circle(30, -244, 19, hairPaint(look), line) +
    glow(0, -264, 50, 44, "#FFC45A", 0.8) +
    rect(-9, -290, 18, 8, 3, gold, fine) +
    ellipse(0, -264, 21, 20, vertical("#FFE48A", "#FF8A3C"), line) +
    stroke("M-46-230Q0-252 46-230", gold, 7),
};

export const headdress = (look: Look, view: View): string =>
  cap(look, view) + headgears[look.headgear](look, view);
