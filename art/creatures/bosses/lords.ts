/*
 * Draws eight bosses, each by a function that turns a look into a list of limbs with a name, a
 * joint and markup. In the front view the list is the painting order, later over earlier. For the
 * back view arranged moves limbs by name, but of those named here it moves just the general's
 * tail; the other bosses keep one order for both sides, and a difference between the views has to
 * come from the markup. The body joints sit at x 4, and many parts are written for the left side
 * and mirrored there, so that x becomes 8 - x.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { bumps, coat, front, leg, line, tube } from "../coat";
import { eyes } from "../face";
import { cinnabar, fire, gold, jade } from "../finery";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

const steel = vertical("#F1F4EC", "#8FA0A0");
const cloth = vertical("#FFF8E4", "#D8C49A");
const lacquer = vertical("#4A3440", "#20141E");

/** Draws something on both sides of the upright line through x. */
const both = (x: number, drawing: string): string =>
  drawing + at(2 * x, 0, drawing, { scale: [-1, 1] });

/** Buried in a suit of jade plates, sewn with gold. */
export function general(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const seams = { ...fine, stroke: "#FFC53D" };
  // Eight level and nine upright lines make the sewn grid. Both step by 28, except between -188
  // and -130: the line that would fall at -160 is left out, where the belt lies.
  const plates =
    [-300, -272, -244, -216, -188, -130, -102, -74].map((y) => `M-140 ${y}H150`).join("") +
    [-108, -80, -52, -24, 4, 32, 60, 88, 116].map((x) => `M${x}-310V-40`).join("");
  // Pole and cloth stand upright on 0, 0 and turn about that foot at 4, -230. Turns of -66 and -38
  // lean to the left, and the wings limb mirrors the pair to make four flags. As the foot lies on
  // the mirror line, the poles meet in one point.
  const flag = (turn: number) =>
    at(
      4,
      -230,
      tube(look, "M0 0V-276", 7, "#A3432F") +
        path("M2-270L96-240L66-218L90-190L2-178Z", cinnabar, edge) +
        circle(0, -280, 10, gold, edge),
      { rotate: turn },
    );
  // Written for the near arm on the left. The weapon limb reuses it flipped, with x becoming 8 -
  // x, so its inner edge at -58 lands on 66.
  const shoulder =
    path("M-58-296C-124-304-156-262-146-220Q-104-238-62-226Z", gold, edge) +
    line("M-130-236C-124-266-98-272-88-262C-80-250-96-240-104-250", "#8A4A0A", 5);
  // The cloak is called tail: from the front it is painted before legs and body, from behind after
  // them, so that it covers the general's back. The far arm and its shoulder share the weapon limb
  // and stay with the pole they hold. In the head, look.back exchanges the helmet with a face
  // opening for a closed one and fills the face behind it with gold.
  return [
    limb("wings", [4, -250], both(4, flag(-66) + flag(-38))),
    limb(
      "tail",
      [4, -270],
      path(
        "M-74-280C-130-180-156-70-140-6L-102-24L-66-4L-30-20L4-4L38-20L74-4L110-24L148-6C160-70 136-180 82-280Z",
        cinnabar,
        edge,
      ),
    ),
    limb("legFar", [50, -70], leg(look, 50, -84, 28, tone.shade)),
    limb("legNear", [-38, -70], leg(look, -38, -84, 30)),
    limb(
      "weapon",
      [86, -250],
      tube(look, "M86-250C120-240 140-228 156-206", 40, tone.dark) +
        at(8, 0, shoulder, { scale: [-1, 1] }) +
        tube(look, "M176-2L150-366", 12, "#A3432F") +
        path(
          "M150-372C108-410 114-480 180-506C170-476 180-448 208-438C200-424 194-420 198-404C186-384 168-374 150-372Z",
          steel,
          edge,
        ) +
        path("M144-374L166-376L164-352L140-350Z", gold, edge) +
        path(
          "M144-350C126-336 126-312 136-298C144-310 154-314 162-308C168-324 164-340 160-356Z",
          cinnabar,
          fine,
        ) +
        circle(163, -190, 24, tone.light, edge),
    ),
    limb(
      "body",
      [4, -80],
      coat(
        look,
        "M-78-284Q4-304 86-284L96-166L126-58Q4-26-118-58L-88-166Z",
        tone.fur,
        path(plates, "none", seams),
      ) +
        path("M-92-176Q4-150 100-176L104-144Q4-116-96-144Z", lacquer, edge) +
        front(
          look,
          circle(10, -144, 26, gold, edge) +
            path("M-4-150L2-144M24-150L18-144M-2-132Q10-126 22-132", "none", fine),
        ),
    ),
    limb(
      "armNear",
      [-80, -256],
      tube(look, "M-80-252C-122-240-142-200-134-158", 44, tone.dark) +
        shoulder +
        circle(-133, -142, 25, tone.light, edge),
    ),
    limb(
      "head",
      [4, -276],
      path(
        "M4-446C-20-500-90-490-116-446C-88-456-74-448-66-434C-44-456-18-456 4-438Z",
        cinnabar,
        edge,
      ) +
        coat(
          look,
          "M6-414C64-414 92-378 90-336C92-300 62-274 10-274C-46-274-78-300-76-336C-78-378-50-414 6-414Z",
          look.back ? gold : vertical(tone.belly, tone.light),
        ) +
        front(
          look,
          path(
            "M18-306C-8-318-36-300-44-280C-22-286-20-250 18-214C56-250 58-286 80-280C72-300 44-318 18-306Z",
            lacquer,
            edge,
          ) + line("M2-292Q18-284 34-292", tone.belly, 5),
        ) +
        coat(
          look,
          look.back
            ? "M-84-300C-100-420-46-450 6-450C58-450 112-420 98-300Q6-276-84-300Z"
            : "M-80-286C-106-420-46-450 6-450C58-450 118-420 94-286L78-296C84-330 80-350 70-360Q14-388-46-360C-60-350-66-330-62-296Z",
          gold,
        ) +
        line("M6-452V-474", ink, 18) +
        front(look, circle(12, -400, 15, jade, edge)),
    ),
    eyes(look, 18, -334, 36, 1.5),
  ];
}

/** Too large for its coffin, it wears it. */
export function coffin(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const wraps = { ...fine, stroke: "#A98E5C" };
  // Arm first, fist over its end, then the bar across the wrist. Curve and fist are passed
  // separately and have to agree: the fist's middle lies 44 below the end of the curve, as with
  // -170 and -126, so the bar at about y - 44 falls on the join.
  const arm = (d: string, x: number, y: number) =>
    tube(look, d, 46, "#EADBB4") +
    coat(
      look,
      bumps(x, y, 38, 34, 7, 1.15),
      cloth,
      path(
        `M${x - 50} ${y - 20}L${x + 50} ${y - 4}M${x - 50} ${y + 10}L${x + 50} ${y - 10}M${x - 50} ${y + 20}L${x + 50} ${y + 30}`,
        "none",
        wraps,
      ),
    ) +
    tube(look, `M${x - 32} ${y - 42}L${x + 30} ${y - 46}`, 11, "#8FA0A0");
  // Drawn round 0, 0 and so turned about its own middle. Turns add up when nested: the charm on
  // the lid has -8 inside a lid turned by 7, so it hangs at -1, almost straight.
  const charm = (x: number, y: number, turn: number) =>
    at(
      x,
      y,
      path("M-18-34H18V34L6 28L-6 36L-18 30Z", "#FFDE7A", fine) +
        line("M0-26V20M-10-14H10M-10 4H10", "#D83A24", 5),
      { rotate: turn },
    );
  return [
    limb("legFar", [58, -60], leg(look, 58, -90, 32, cloth)),
    limb("legNear", [-44, -60], leg(look, -44, -90, 34, cloth)),
    limb("armFar", [112, -270], arm("M100-280C160-284 184-240 178-170", 180, -126)),
    limb(
      "body",
      [4, -70],
      coat(
        look,
        "M-74-430H84L134-330L106-62H-92L-118-330Z",
        tone.shade,
        line("M-150-380L160-380M-150-200H160M-150-110H160", tone.deep, 8),
      ) + front(look, path("M-58-410H70L110-326L100-250H-90L-98-326Z", "#1A0A14", edge)),
    ),
    limb(
      "head",
      [10, -270],
      look.back
        ? charm(8, -300, 6) +
            line("M-110-240L120-160M-110-160L120-240", ink, 24) +
            path("M-110-240L120-160M-110-160L120-240", "none", {
              ...edge,
              stroke: "#8FA0A0",
              "stroke-width": 9,
              "stroke-dasharray": "10 14",
            })
        : coat(
            look,
            "M10-404C60-404 82-370 80-332C82-290 50-262 10-262C-34-262-62-290-60-332C-62-370-40-404 10-404Z",
            cloth,
            path(
              "M-70-390L100-360M-70-366L100-390M-70-282L100-300M-70-300L100-276",
              "none",
              wraps,
            ) + path("M-80-352Q10-372 100-352V-306Q10-292-80-306Z", "#3A2A34", wraps),
          ),
    ),
    eyes(look, 16, -330, 34, 1.5),
    limb(
      "load",
      [-30, -160],
      front(
        look,
        at(
          0,
          -150,
          coat(
            look,
            "M-84-114H100L118-92L92 100H-70L-102-92Z",
            tone.fur,
            line("M-66-94H82L98-84L78 82H-56L-82-84Z", "#FFC53D", 8),
          ) +
            circle(8, -20, 44, "none", { ...edge, stroke: "#FFC53D" }) +
            line("M8-52V12M-14-38H30M-20-20H36M-14-2H30", "#FFC53D", 8) +
            charm(-48, -96, -8),
          { rotate: 7 },
        ),
      ),
    ),
    limb("armNear", [-104, -270], arm("M-96-280C-160-280-184-230-172-160", -172, -116)),
  ];
}

/** Where she walks there is light, and nobody comes back from it. */
export function lanternQueen(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const paper = vertical("#FFF3B8", "#FF9A3C");
  // The point x, y is the middle of the lantern, not its hook: the cord starts 60 above.
  // hung(-164, -104) begins its cord at -164, within the hand drawn at -174 with radius 16. The
  // caps come after the paper because they overlap it by 4 at top and bottom.
  const hung = (x: number, y: number) =>
    path(`M${x} ${y - 60}V${y - 34}`, "none", fine) +
    glow(x, y, 70, 70, "#FFC45A", 0.8) +
    line(`M${x} ${y + 30}V${y + 56}`, "#E24A32", 8) +
    ellipse(x, y, 30, 32, paper, edge) +
    rect(x - 16, y - 40, 32, 12, 4, gold, fine) +
    rect(x - 16, y + 28, 32, 12, 4, gold, fine);
  // Five tassels 52 apart, centred on x 4. Their cords start at -30 and are painted before the
  // lower gold band, which covers -38 to -16, so they seem to come out from under it.
  const tassels = [-100, -48, 4, 56, 108]
    .map((x) => path(`M${x}-30V-14M${x - 9}-14H${x + 9}L${x + 12} 6H${x - 12}Z`, cinnabar, fine))
    .join("");
  // The glow comes first and so lies behind the whole figure. A hand and its lantern belong to the
  // limb of their arm and share its joint. The hair buns, called ears, come before the head, which
  // overlaps their inner sides: a bun reaches in to -30, while the hair starts at about -68.
  return [
    limb("glow", [4, -130], glow(4, -150, 280, 260, "#FFB25A", 0.75)),
    limb(
      "armFar",
      [50, -310],
      coat(look, "M40-322C90-316 140-340 172-392L206-360C200-300 150-240 60-246Z", tone.shade) +
        circle(192, -386, 16, "#FFF0E0", edge) +
        hung(206, -304),
    ),
    limb(
      "body",
      [4, -40],
      tassels +
        coat(
          look,
          "M-66-214C-190-176-206-64-124-26H132C214-64 198-176 74-214Z",
          tone.fur,
          ellipse(8, -116, 120, 76, "#FFF3B8", { opacity: 0.85 }) +
            line(
              "M-40-220C-120-160-120-70-60-20M48-220C128-160 128-70 68-20M4-220V-20",
              tone.dark,
              8,
              0.55,
            ),
        ) +
        rect(-84, -230, 176, 22, 9, gold, edge) +
        rect(-134, -38, 276, 22, 9, gold, edge) +
        coat(
          look,
          "M-42-322Q6-338 54-322L66-224H-56Z",
          tone.shade,
          front(
            look,
            path("M-20-340L14-270L44-340ZM14-270V-210", tone.belly, { ...fine, stroke: "#FFC53D" }),
          ),
        ) +
        path("M-58-252Q4-238 68-252L70-228Q4-214-60-228Z", cinnabar, edge),
    ),
    limb(
      "armNear",
      [-34, -310],
      coat(look, "M-28-324C-90-312-140-260-176-196L-132-168C-100-190-60-226-26-246Z", tone.fur) +
        circle(-160, -174, 16, "#FFF0E0", edge) +
        hung(-164, -104),
    ),
    limb(
      "ears",
      [4, -400],
      both(
        4,
        ellipse(-64, -420, 34, 32, paper, edge) +
          line("M-76-450C-90-420-86-400-74-390M-52-450C-40-420-42-400-54-390", "#E08A12", 5) +
          line("M-64-388V-346", "#E24A32", 8),
      ),
    ),
    limb(
      "head",
      [4, -322],
      path(
        "M-18-440C-40-480-14-500-18-530C8-520 10-500 10-488C20-510 36-512 40-530C58-500 48-470 26-440Z",
        fire,
        edge,
      ) +
        coat(
          look,
          "M6-448C66-448 84-408 80-366C84-340 60-314 8-314C-44-314-72-340-68-366C-72-408-54-448 6-448Z",
          lacquer,
        ) +
        front(
          look,
          path(
            "M12-420C50-410 66-390 64-366C64-336 44-320 12-320C-22-320-44-336-44-366C-44-390-26-410 12-420Z",
            "#FFF0E0",
            edge,
          ),
        ) +
        path("M-40-436Q4-412 52-436L48-414Q4-392-36-414Z", gold, edge) +
        front(look, path("M12-404L18-394L12-384L6-394Z", "#E24A32")) +
        front(look, path("M0-336Q14-324 28-336Q14-342 0-336Z", "#C4361F", fine)),
    ),
    eyes(look, 14, -366, 27, 1.25),
  ];
}

/** Look at her, and she has your face. */
export function mirror(look: Look): Limb[] {
  const { tone, edge } = look;
  const glass = vertical("#F4FEFF", "#8ED2E6", "#2F7CA6");
  // Drawn about 0, 0, so that size and turn leave it close to x, y. The size is a single number
  // and scales both directions alike, unlike the pair of numbers used for flipping.
  const shard = (x: number, y: number, turn: number, size: number) =>
    at(x, y, path("M-6-34L18-8L8 30L-16 12Z", glass, edge) + line("M-4-20L6 12", "#fff", 5), {
      scale: size,
      rotate: turn,
    });
  const hair =
    "M-40-400C-140-390-150-280-150-200C-150-130-190-90-204-30C-170-50-150-40-134-14C-96-60-70-160-40-260Z";
  const fingers = tube(
    look,
    "M-134-94C-152-84-164-70-162-52M-118-88C-130-74-134-62-130-44M-102-80C-106-66-106-56-100-42",
    7,
    "#FFF0E0",
  );
  // Kept as an outline and not as a finished drawing, because the two arms fill it differently:
  // shade for the far one, which is also flipped, and fur for the near one. The fingers are the
  // same for both and are painted before it.
  const sleeve =
    "M-36-250C-100-230-150-170-176-110C-150-116-140-100-128-84C-110-94-96-86-86-74C-64-110-44-160-24-200Z";
  // A round mirror takes the place of her head. The bumpy frame is common to both views, and
  // look.back chooses what fills it: rings, spokes and a knob, or glass with a smile. Both
  // fillings are centred on 8, -340 like the frame, so the three have to be moved together.
  return [
    limb(
      "extra",
      [4, -200],
      shard(-196, -330, 10, 1.1) +
        shard(206, -360, 40, 1.2) +
        shard(222, -190, -20, 0.8) +
        shard(-222, -210, 60, 0.7) +
        shard(130, -470, 80, 0.7),
    ),
    limb("hair", [4, -380], both(4, path(hair, lacquer, edge))),
    limb(
      "armFar",
      [40, -240],
      at(8, 0, fingers + coat(look, sleeve, tone.shade), { scale: [-1, 1] }),
    ),
    limb(
      "body",
      [4, -20],
      coat(
        look,
        "M-36-256C-80-160-126-70-112-6L-80-22L-50-2L-18-18L14-2L46-18L78-2L120-16C136-70 96-160 46-256Z",
        tone.fur,
        front(
          look,
          path("M-40-260L10-180L56-260ZM10-180L-10 0H40Z", tone.belly, {
            ...edge,
            stroke: "#FFC53D",
          }),
        ) + line("M-140-60Q4-30 150-60", tone.detail, 12),
      ) + path("M-52-206Q4-186 64-206L72-176Q4-154-62-176Z", cinnabar, edge),
    ),
    limb("armNear", [-30, -240], fingers + coat(look, sleeve, tone.fur)),
    limb(
      "head",
      [8, -250],
      path(bumps(8, -340, 104, 104, 8, 1.2), vertical("#FFE9A0", "#D98F25", "#8C4F12"), edge) +
        (look.back
          ? circle(8, -340, 74, "none", { ...edge, stroke: "#8C4F12" }) +
            circle(8, -340, 46, "none", { ...edge, stroke: "#8C4F12" }) +
            line("M-66-340H-38M54-340H82M8-414V-386M8-294V-266", "#8C4F12", 8) +
            circle(8, -340, 18, gold, edge)
          : circle(8, -340, 82, glass, edge) +
            line("M-50-310L20-406M-30-286L56-400", "#fff", 14, 0.5) +
            path("M-22-304Q14-262 52-304Q14-286-22-304Z", "#5A1420", edge)),
    ),
    eyes(look, 14, -344, 34, 1.5),
  ];
}

/** Pulls more strings than one can see. */
export function puppeteer(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Threads come first, then limbs, dress and head, so the body covers what passes behind it. The
  // outer threads narrow towards the raised hands: for x 178 they start at 144 and 212 and end at
  // 154 and 202. The middle one stops at -110, just above the head, whose top is -84 - 24 = -108.
  const doll = (x: number, dress: string) =>
    path(`M${x - 34}-296L${x - 24}-70M${x + 34}-296L${x + 24}-70M${x}-290V-110`, "none", {
      stroke: "#FFF3DC",
      "stroke-width": 3,
    }) +
    line(
      `M${x - 14}-52L${x - 32}-72M${x + 14}-52L${x + 32}-72M${x - 8}-26L${x - 14} 0M${x + 8}-26L${x + 14} 0`,
      ink,
      11,
    ) +
    path(`M${x - 14}-64H${x + 14}L${x + 22}-22H${x - 22}Z`, dress, edge) +
    circle(x, -84, 24, "#F3C58E", edge) +
    front(
      look,
      circle(x - 6, -86, 4, ink) +
        circle(x + 10, -86, 4, ink) +
        path(`M${x - 4}-74H${x + 8}M${x - 6}-70V-62M${x + 10}-70V-62`, "none", fine),
    );
  // Holds the crossbar the doll hangs from. The bar reaches from x - 54 to x + 54 at -300, across
  // the thread ends at x - 34, x and x + 34, so doll and hand have to be called with the same x.
  const hand = (x: number) =>
    tube(look, `M${x - 54}-300H${x + 54}M${x}-318V-284`, 11, "#C98447") +
    path(bumps(x, -316, 24, 20, 6, 1.2), "#FFF6E8", edge);
  const feather = "M-30-400C-70-500-160-530-230-470C-180-490-110-470-70-390Z";
  // An arm limb carries its own doll, so the two share a joint. Within it the doll comes first,
  // then the sleeve, then the hand, which lets the bar cover the upper ends of the threads. The
  // body lies between the far and the near arm. From behind, the head is filled with lacquer, like
  // the hair, in place of the pale face.
  return [
    limb(
      "armFar",
      [60, -250],
      doll(178, jade) +
        coat(look, "M44-272C90-290 130-330 150-356L196-330C190-280 130-210 56-200Z", tone.shade) +
        hand(178),
    ),
    limb(
      "body",
      [4, -20],
      coat(
        look,
        "M-56-284C-110-190-118-70-104-6L-74-20L-44 0L-14-16L16 0L46-16L78 0L114-10C132-70 122-190 70-284Z",
        tone.fur,
        path(
          "M-130-90L-96-120L-62-90L-28-120L6-90L40-120L74-90L108-120L142-90V-60H-130Z",
          tone.detail,
        ) +
          front(
            look,
            path("M-30-300L10-210L54-300Z", tone.belly, { ...edge, stroke: "#FFC53D" }) +
              line("M10-210V0", tone.deep, 8),
          ),
      ),
    ),
    limb(
      "armNear",
      [-50, -250],
      doll(-164, cinnabar) +
        coat(look, "M-34-272C-80-290-120-330-140-356L-184-330C-180-280-120-210-46-200Z", tone.fur) +
        hand(-164),
    ),
    limb(
      "ears",
      [4, -400],
      both(
        4,
        path(feather, vertical("#FFE08A", "#C4361F"), edge) +
          path("M-60-420C-96-480-150-504-206-480", "none", {
            ...fine,
            stroke: "#7A2A1C",
            "stroke-dasharray": "10 10",
          }),
      ),
    ),
    limb(
      "head",
      [4, -280],
      coat(
        look,
        "M8-424C64-424 88-392 86-352C86-300 50-262 12-250C-30-262-66-300-66-352C-68-392-44-424 8-424Z",
        look.back ? lacquer : vertical("#FFFDF6", "#E4D8C8"),
      ) +
        front(
          look,
          path(
            "M-58-370C-40-400-10-400 4-372C-10-384-40-380-58-370ZM80-370C62-400 34-400 22-372C34-384 62-380 80-370ZM-50-320C-30-300-30-280-20-270C-40-284-52-300-50-320ZM72-320C54-300 54-280 44-270C62-284 74-300 72-320Z",
            "#D83A24",
          ) + path("M12-350L20-318H6Z", "#E4D8C8", fine),
        ) +
        front(look, path("M-18-298Q14-270 46-298Q14-288-18-298Z", ink, fine)) +
        coat(
          look,
          "M-76-386C-84-420-50-450-30-452C-20-480 36-480 46-452C68-450 102-420 94-386Q8-426-76-386Z",
          lacquer,
        ) +
        circle(8, -436, 20, jade, edge) +
        both(8, circle(-74, -384, 13, gold, edge)),
    ),
    eyes(look, 14, -346, 32, 1.3),
  ];
}

/** Still rules whoever can no longer leave. */
export function boneKing(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const bone = "#F2EAD2";
  const trim = { ...edge, stroke: "#FFC53D", "stroke-width": 16 };
  const hand = tube(
    look,
    "M-158-126C-178-118-184-100-180-84M-148-118C-160-106-164-90-158-74M-136-114C-142-100-142-86-134-72",
    7,
    bone,
  );
  const sleeve = "M-50-262C-120-250-170-190-196-120Q-150-84-104-96C-80-120-50-160-34-196Z";
  // Here cloth is the colour passed in, and it hides the gradient of the same name at the top. The
  // hand is painted first so that the sleeve lies over the fingers. The gold trim is drawn from x
  // -220 to -90, past both ends of the cuff at -196 and -104.
  const arm = (cloth: string) =>
    hand + coat(look, sleeve, cloth, path("M-220-130Q-150-90-90-110", "none", trim));
  const beads = (down: number, colour: string) => {
    // A line from x to the same x has no length, and SVG shows such a line merely as its caps, so
    // the beads depend on the caps that tube draws with. Bead by bead the row rises by 2 to go
    // with the tilted hat: with down at -406 it climbs to -422.
    const dots = [-88, -62, -36, -10, 16, 42, 68, 94, 120].map(
      (x, i) => `M${x} ${down - 2 * i}H${x}`,
    );
    // The thinner edge goes into a copy of look, so it holds for this tube alone. Setting it on
    // look itself would change the outlines drawn afterwards.
    return tube({ ...look, edge: { ...edge, "stroke-width": 3 } }, dots.join(""), 12, colour);
  };
  // The jade piece and the far arm form one limb, with the arm last so that the hand lies over the
  // handle. The skull's sockets are centred on -18 and 56 to suit the numbers given to eyes: 20 -
  // 37 = -17 and 20 + 37 = 57. The beads end the head limb, so they hang before the face and over
  // the hat's edge.
  return [
    limb(
      "weapon",
      [50, -250],
      path("M156-118L150-330L176-376L200-330L194-118Z", jade, edge) +
        line("M176-340V-130", "#fff", 5, 0.7) +
        path("M134-122H216L206-100H144Z", gold, edge) +
        tube(look, "M175-96V-40", 10, "#7A2A1C") +
        circle(175, -28, 13, gold, edge) +
        at(8, 0, arm(tone.shade), { scale: [-1, 1] }),
    ),
    limb(
      "body",
      [4, -20],
      coat(
        look,
        "M-56-274C-120-180-164-70-150-4H160C176-70 134-180 70-274Z",
        tone.fur,
        path("M-170-30H180", "none", trim) +
          front(
            look,
            path("M-34-290L10-150L56-290ZM10-150L-10 10H34Z", "#1A0A14", {
              ...trim,
              "stroke-width": 12,
            }) +
              line(
                "M10-260V-190M-14-244Q10-234 36-244M-8-222Q10-212 30-222M-2-202Q10-194 24-202",
                bone,
                8,
              ) +
              circle(-70, -110, 30, "none", { ...edge, stroke: "#FFC53D" }) +
              circle(92, -110, 30, "none", { ...edge, stroke: "#FFC53D" }),
          ),
      ),
    ),
    limb("armNear", [-44, -250], arm(tone.fur)),
    limb(
      "head",
      [8, -270],
      coat(
        look,
        "M8-424C74-424 104-386 100-342C100-322 90-308 80-302V-276Q74-258 58-258H-38Q-54-258-60-276V-302C-74-308-84-322-84-342C-88-386-58-424 8-424Z",
        vertical("#FFFDF2", "#D0C3A2"),
      ) +
        front(
          look,
          ellipse(-18, -334, 31, 32, ink) +
            ellipse(56, -334, 28, 32, ink) +
            path("M12-306L20-324L30-306Z", ink, fine) +
            path("M-34-282H62M-18-294V-264M4-294V-264M26-294V-264M48-294V-264", "none", fine),
        ) +
        path("M-66-404L-60-446H80L86-416Z", cinnabar, edge) +
        path("M-62-474L96-490L138-434L-106-410Z", lacquer, edge) +
        line("M-92-416L124-438", "#FFC53D", 5) +
        front(look, beads(-406, "#A6E6C8") + beads(-391, "#E24A32") + beads(-376, "#A6E6C8")),
    ),
    eyes(look, 20, -332, 37, 1.2),
  ];
}

/** People have hung their wishes on it for too long. */
export function tree(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const bark = vertical("#B08050", "#5A3A22");
  const grain = { ...edge, stroke: "#3A2414", opacity: 0.55 };
  // Length counts the cord alone; the paper adds 40 and has a notch 8 deep at its lower end.
  // wish(-130, -290, 40) runs its cord from -290 to -250, its corners reach -210 and the notch
  // ends at -218.
  const wish = (x: number, y: number, length: number) =>
    path(`M${x} ${y}V${y + length}`, "none", fine) +
    path(
      `M${x - 9} ${y + length}H${x + 9}V${y + length + 40}L${x} ${y + length + 32}L${x - 9} ${y + length + 40}Z`,
      cinnabar,
      fine,
    );
  // One branch with two twigs, kept as a path so that the arms can stroke it in their own widths
  // and browns. The leaves are placed separately about -204, -200 and have to follow if the branch
  // is moved.
  const twigs =
    "M-80-190C-130-190-150-220-190-216M-130-196C-150-180-160-160-190-160M-170-214L-190-246";
  // There is no limb called head, since the face is cut into the trunk. For the back view arranged
  // then takes the body's joint instead, finds the head 0 ahead and leaves the order alone. In the
  // crown, called ears, three wishes come before the leaves, which hide the tops of their cords,
  // and a fourth comes after, so it hangs in front. The fruits alternate between -340 and -390 by
  // their index.
  return [
    limb(
      "armFar",
      [80, -190],
      at(
        8,
        0,
        tube(look, twigs, 20, "#6B4527") +
          path(bumps(-204, -200, 40, 34, 7, 1.3), tone.shade, edge),
        { scale: [-1, 1] },
      ),
    ),
    limb(
      "legFar",
      [70, -40],
      path("M30-90C60-60 90-30 150-16Q156 4 130 4C100 6 60 0 20-30Z", bark, edge),
    ),
    limb(
      "legNear",
      [-60, -40],
      path("M-20-90C-50-60-80-30-146-14Q-152 6-126 6C-96 8-50 2-10-30Z", bark, edge),
    ),
    limb(
      "body",
      [4, -20],
      coat(
        look,
        "M-86-300C-70-220-80-120-96-40Q-80 0-50 2C-30-16-14-16 4 6C22-16 40-16 62 2Q94 0 104-40C88-120 80-220 96-300Z",
        bark,
        path(
          "M-80-260C-64-200-70-120-84-60M88-260C70-200 76-120 92-60M-30-60Q-24-30-34-10M44-60Q38-30 48-10",
          "none",
          grain,
        ),
      ) +
        front(
          look,
          path(
            "M-54-196C-50-226-10-222-2-196C-10-174-46-172-54-196ZM78-196C74-226 36-222 28-196C36-174 70-172 78-196Z",
            "#20100A",
            edge,
          ) +
            path(
              "M-42-130L-24-138L-8-126L12-140L32-126L48-138L68-130C62-84 36-76 12-76C-14-76-36-84-42-130Z",
              "#20100A",
              edge,
            ) +
            path("M-16-132L-8-110L0-130ZM28-130L36-110L42-134ZM0-78L10-98L20-78Z", "#FFF0C8"),
        ),
    ),
    eyes(look, 12, -198, 40, 1.25),
    limb(
      "armNear",
      [-70, -190],
      tube(look, twigs, 22, "#8A5A34") + path(bumps(-204, -200, 42, 36, 7, 1.3), tone.fur, edge),
    ),
    limb(
      "ears",
      [4, -280],
      wish(-130, -290, 40) +
        wish(140, -290, 26) +
        wish(-90, -270, 14) +
        coat(
          look,
          bumps(4, -350, 172, 88, 11, 1.25),
          tone.fur,
          line(
            "M-120-360Q-96-384-70-362M-40-400Q-14-424 14-402M60-370Q86-394 112-370M-60-320Q-34-342-8-322M70-316Q94-336 118-318",
            tone.deep,
            8,
            0.5,
          ),
        ) +
        wish(90, -300, 20) +
        [-110, -30, 60, 130]
          .map((x, i) => circle(x, -340 - (i % 2) * 50, 15, tone.detail, edge))
          .join(""),
    ),
  ];
}

/** A sacrificial cauldron that has learned to help itself. */
export function cauldron(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const relief = { ...edge, stroke: tone.deep };
  // The feet are not mirrored: both lean to the right, reaching about 40 beyond x there and 36 on
  // the left. Their tops at -130 vanish behind the pot, which is painted later and comes down to
  // -76.
  const foot = (x: number, fill: string) =>
    path(
      `M${x - 36}-130C${x - 20}-90 ${x - 26}-50 ${x - 36}-12Q${x - 34} 4 ${x - 20} 4H${x + 26}Q${x + 40} 4 ${x + 38}-12C${x + 26}-50 ${x + 24}-90 ${x + 38}-130Z`,
      fill,
      edge,
    ) +
    path(
      `M${x - 14} 0V-16M${x + 4} 0V-18M${x + 22} 0V-16M${x - 22}-84Q${x}-74 ${x + 24}-84`,
      "none",
      relief,
    );
  // A single line runs round the outside and back along the inside, so the opening between -112
  // and -88 is really empty and needs no colour to fill it. This is the left handle; the right one
  // is its mirror image about x 4.
  const handle = path(
    "M-140-320V-396Q-140-412-124-412H-76Q-60-412-60-396V-320H-88V-380H-112V-320Z",
    tone.fur,
    edge,
  );
  // Seven hooks 44 apart and 32 wide, which leaves gaps of 12. The first goes from -148, -262 up
  // to -290, right to -116, down to -268, back to -134 and up to -278, winding inwards.
  const meander = [-148, -104, -60, -16, 28, 72, 116]
    .map((x) => `M${x}-262V-290H${x + 32}V-268H${x + 14}V-278`)
    .join("");
  // Handles and fire are listed before the body so that the gold rim, from -336 to -298, covers
  // their lower ends at -320 and the flames seem to rise from inside. The face belongs to the body
  // and there is no head limb, so the back view keeps this order. The zigzag band is added when
  // look.back is set; otherwise an empty string adds nothing.
  return [
    limb("ears", [4, -320], both(4, handle)),
    limb("glow", [4, -330], glow(4, -360, 200, 150, "#FFB25A", 0.8)),
    limb(
      "load",
      [4, -330],
      path(
        "M-96-320C-120-380-70-400-84-450C-50-430-40-410-40-390C-30-420-4-440-6-490C40-460 40-420 40-396C54-410 62-424 64-444C100-420 110-370 96-320Z",
        fire,
        edge,
      ) + path("M-30-320C-44-360-10-370-8-400C20-380 40-350 28-320Z", "#FFF8D6"),
    ),
    limb("legFar", [84, -110], foot(92, tone.shade)),
    limb("legNear", [-74, -110], foot(-84, tone.legs)),
    limb(
      "body",
      [4, -90],
      coat(
        look,
        "M-156-310H164L178-170Q168-76 4-76Q-160-76-170-170Z",
        tone.fur,
        path(meander, "none", relief) +
          front(
            look,
            path(
              "M-146-170C-170-220-120-250-104-222C-98-206-116-198-122-210M154-170C178-220 128-250 112-222C106-206 124-198 130-210",
              "none",
              relief,
            ),
          ) +
          (look.back
            ? path(
                "M-180-236H190M-180-150H190M-100-200L-70-180L-40-200L-10-180L20-200L50-180L80-200L110-180",
                "none",
                relief,
              )
            : ""),
      ) +
        front(
          look,
          path(
            "M-116-150Q4-200 134-150C132-108 80-88 8-88C-62-88-114-108-116-150Z",
            vertical("#2A0808", "#8A2A14", "#FF9A3C"),
            edge,
          ) +
            path(
              "M-104-154L-86-118L-68-164ZM-54-168L-40-134L-24-172ZM34-172L48-134L64-168ZM80-164L100-118L116-152ZM-78-104L-60-132L-44-96ZM-2-90L12-120L28-90ZM64-96L80-132L96-104Z",
              "#FFF0C8",
              fine,
            ) +
            path("M4-236C-18-200-16-180 12-178C40-180 42-200 20-236Z", tone.fur, edge),
        ) +
        path(
          "M-170-336H178Q188-336 188-326V-308Q188-298 178-298H-170Q-180-298-180-308V-326Q-180-336-170-336Z",
          gold,
          edge,
        ),
    ),
    eyes(look, 12, -214, 64, 2),
  ];
}
