/*
 * Draws six bosses, each by a function that turns a look into a list of limbs. A limb has a name,
 * a joint and markup, in coordinates where y shrinks upwards and the ground lies near 0. The front
 * view keeps the order of the list, so what comes later covers what comes earlier. For the back
 * view arranged sorts again by the limbs' names and by the joints of body and head, so renaming a
 * limb or moving one of those joints can change what covers what.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { coat, front, leg, line, tube } from "../coat";
import { eyes } from "../face";
import { cinnabar, fire } from "../finery";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

const ivory = vertical("#FFF8E0", "#C0A878");

/** Cast in bronze, with a fire in its belly. */
export function ox(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Takes over what edge sets and then replaces the stroke, so the marks share the outline's width
  // but not its colour. The spread has to come first, or a stroke set by edge would win.
  const patina = { ...edge, stroke: tone.deep, opacity: 0.75 };
  const verdigris = "#5FB89A";
  const ring = (x: number, y: number, half: number) =>
    tube(look, `M${x - half} ${y}H${x + half}`, 10, "#FFC53D");
  const steam = path("M0 0C20-22 52-26 62-6C84-8 90 18 70 24C52 32 20 26 0 0Z", "#E8F4F4", {
    ...fine,
    opacity: 0.9,
  });
  // Drawn to the right of x 0 and then moved by 126, the middle of the head. With side 1 the tip
  // at 192 lands on 318, with side -1 on -66. Heights stay as written, because the scale leaves y
  // alone.
  const horn = (side: number) =>
    at(
      126,
      0,
      path("M66-282C130-266 186-300 192-392C232-310 196-222 92-240Z", ivory, edge) +
        line("M118-274L122-236M148-286L160-248", "#FFC53D", 10),
      { scale: [side, 1] },
    );
  // The fire stands before the body so that the back hides its foot. From behind, the head counts
  // as held ahead: its joint is 130 to the right of the body's and 110 above it, and 130 is more
  // than 110 * 0.8 = 88. So ears and head are painted first and the tail last.
  return [
    limb(
      "tail",
      [-176, -200],
      tube(look, "M-172-200C-236-190-244-130-232-96", 16, tone.dark) +
        path("M-246-106C-268-60-244-30-222-16C-214-44-206-74-216-106Z", fire, edge),
    ),
    limb("legFar", [-70, -90], leg(look, -70, -100, 32, tone.shade)),
    limb("armFar", [140, -90], leg(look, 142, -100, 32, tone.shade)),
    limb(
      "glow",
      [-50, -290],
      glow(-50, -330, 120, 120, "#FFB25A", 0.8) +
        path(
          "M-104-276C-130-330-96-350-100-392C-74-376-64-356-62-338C-56-360-44-380-22-388C-30-350 10-330-6-276Z",
          fire,
          edge,
        ),
    ),
    limb(
      "body",
      [-20, -80],
      coat(
        look,
        "M-190-156C-200-250-110-300-30-288C10-340 110-344 164-262C200-206 196-120 150-84C60-54-90-54-160-84C-184-104-190-124-190-156Z",
        tone.fur,
        path(
          "M-220-320H60C50-270 20-280 10-246C-8-240-10-270-30-262C-50-230-74-240-80-262C-100-270-110-240-130-230C-150-232-150-260-220-180Z",
          verdigris,
        ) +
          path(
            "M-150-150C-170-220-90-240-84-186C-84-156-124-156-120-182M-60-130C-64-190 4-190-2-146C-8-124-36-130-32-150M-210-96Q-20-60 200-110",
            "none",
            patina,
          ),
      ) + tube(look, "M-112-292Q-52-268 4-290", 13, "#FFC53D"),
    ),
    limb("legNear", [-126, -90], leg(look, -126, -100, 36) + ring(-126, -34, 38)),
    limb("armNear", [44, -90], leg(look, 44, -100, 36) + ring(44, -34, 38)),
    limb(
      "ears",
      [126, -260],
      horn(-1) +
        horn(1) +
        path(
          "M42-230C0-252-46-236-58-214C-36-190 4-188 38-200ZM210-230C252-252 298-236 310-214C288-190 248-188 214-200Z",
          tone.fur,
          edge,
        ),
    ),
    limb(
      "head",
      [110, -190],
      coat(
        look,
        "M126-314C200-314 236-264 222-204C246-150 224-88 130-88C34-88 8-150 30-204C16-264 52-314 126-314Z",
        tone.fur,
        path(
          "M20-330H230V-240C212-230 206-262 190-262C170-262 170-236 152-244C140-280 110-280 100-246C84-232 80-262 62-260C50-258 44-236 20-240Z",
          verdigris,
        ) +
          front(look, ellipse(134, -116, 96, 50, tone.belly)) +
          path(
            "M126-330V-250M88-322C80-280 92-262 108-250M164-322C172-280 160-262 144-250",
            "none",
            patina,
          ),
      ) +
        circle(126, -262, 17, cinnabar, edge) +
        front(
          look,
          at(202, -128, steam) +
            at(58, -128, steam, { scale: [-1, 1] }) +
            ellipse(100, -136, 11, 8, ink) +
            ellipse(162, -136, 11, 8, ink) +
            tube(look, "M104-118C96-66 168-66 158-118", 11, "#FFC53D"),
        ),
    ),
    eyes(look, 128, -196, 52, 2),
  ];
}

/** Nine heads, and one opinion. */
export function bird(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const beak = vertical("#FFD95E", "#F0901C");
  const rim = { stroke: ink, "stroke-width": 7 };
  const small =
    path(
      "M-6-24C-20-40-12-52-20-60C-4-58 6-50 6-40C14-50 22-50 26-48C18-40 18-30 10-22Z",
      tone.detail,
      rim,
    ) +
    front(look, path("M20-8L50 4L18 14Z", beak, rim)) +
    circle(0, 0, 28, tone.fur, rim) +
    front(look, path("M-2-8L18-2Q16 10 6 9Q-2 8-2-8Z", "#FFD23D", rim));
  // Middles of the four small heads on the right, measured from the bird's middle line at x 4.
  // Mirrored they make eight, and the large head in its own limb is the ninth, so a row added here
  // adds two heads.
  const heads = [
    [76, -418],
    [142, -374],
    [184, -308],
    [194, -232],
  ] as const;
  // A neck ends 10 below the middle of its head, inside the skull's radius of 28, so no gap shows.
  // For [76, -418] the curve leaves 0, -170, bends by 7.6, -250 and 60.8, -328 and ends at 76,
  // -408.
  const necks = heads
    .map(([x, y]) => `M0-170C${x * 0.1}-250 ${x * 0.8} ${y + 90} ${x} ${y + 10}`)
    .join("");
  const fan = tube(look, necks, 17, tone.dark) + heads.map(([x, y]) => at(x, y, small)).join("");
  const wing = coat(
    look,
    "M10-40C70-70 120-90 200-60C216-50 232-50 246-56C244-36 250-24 264-16C244-6 238 8 242 24C218 22 204 32 198 48C176 36 156 42 142 58C126 48 106 46 90 54C60 50 20 30 6 6Z",
    vertical(tone.light, tone.deep),
    line("M40-20L244-20M40-8L216 28M36 6L160 50", tone.deep, 8, 0.5),
  );
  const claw = (x: number) =>
    tube(look, `M${x}-70V-12M${x - 26}-4L${x}-14L${x + 32}-4M${x}-14L${x + 4} 0`, 13, "#F59A2C");
  // Trails to the left from its root at 0, 0. The tail limb turns it about that root by 50, 24 and
  // -2 degrees; a positive turn lifts a plume that points left, so the highest is painted first
  // and the flattest on top.
  const plume = path(
    "M0-14C-50-30-110-20-140 12C-150 34-130 44-110 36C-70 34-30 24 0 16Z",
    vertical(tone.detail, tone.dark),
    edge,
  );
  // The ears limb holds the eight small heads with their necks. Standing before the body, it
  // leaves the neck roots at -170 hidden behind the chest, which reaches up to -232. Head and body
  // joints share x 4, so from behind the head does not count as held ahead and stays where it is.
  return [
    limb(
      "tail",
      [-40, -90],
      [50, 24, -2].map((turn) => at(-40, -84, plume, { rotate: turn })).join(""),
    ),
    limb("wings", [4, -150], at(4, -140, wing) + at(4, -140, wing, { scale: [-1, 1] })),
    limb("legFar", [50, -70], claw(52)),
    limb("legNear", [-30, -70], claw(-32)),
    limb(
      "ears",
      [4, -190],
      at(4, 0, fan) + at(4, 0, fan, { scale: [-1, 1] }) + tube(look, "M4-190V-290", 34, tone.dark),
    ),
    limb(
      "body",
      [4, -70],
      coat(
        look,
        "M4-232C66-232 100-186 98-136C96-84 60-52 4-52C-52-52-88-84-90-136C-92-186-58-232 4-232Z",
        tone.fur,
        front(
          look,
          ellipse(14, -104, 66, 74, tone.belly) +
            line(
              "M-34-140Q-18-118-2-140M10-140Q26-118 42-140M-12-112Q4-90 20-112M32-112Q48-90 64-112M-34-86Q-18-64-2-86M10-86Q26-64 42-86",
              tone.dark,
              5,
            ),
        ),
      ),
    ),
    limb(
      "head",
      [4, -220],
      path(
        "M-20-356C-60-380-48-408-66-428C-30-430-8-404-6-384C-2-412 14-432 36-440C32-416 44-400 30-374C48-392 68-392 82-386C66-372 60-352 38-346Z",
        tone.detail,
        edge,
      ) +
        coat(
          look,
          "M6-372C54-372 78-340 78-306C78-270 50-248 8-248C-40-248-68-270-68-306C-68-340-44-372 6-372Z",
          tone.fur,
        ) +
        front(
          look,
          path("M-12-294Q20-312 62-284Q34-276 18-250Q-8-268-12-294Z", beak, edge) +
            path("M-4-282Q24-284 56-284", "none", fine),
        ),
    ),
    eyes(look, 16, -312, 32, 1.5),
  ];
}

/** Its nine tails rise behind it like a fire. */
export function fox(look: Look): Limb[] {
  const { tone, edge } = look;
  const tail =
    path(
      "M-14 10C-60-50-76-150-40-230C-34-262-20-290 6-310C16-280 44-256 48-216C58-140 50-50 18 10Z",
      tone.fur,
      edge,
    ) +
    path(
      "M-46-216L-24-206L4-236L28-206L45-222C40-254 16-276 7-300C-18-284-32-258-38-230Z",
      tone.detail,
    ) +
    line("M-26-60C-44-110-44-150-36-190", "#fff", 8, 0.5);
  // Degrees from upright, negative to the left. They go from the widest to the narrowest on
  // alternating sides, so the middle of the fan ends up on top; the first, at -96, even dips a
  // little below the level of the root.
  const tails = [-96, 74, -70, 52, -46, 30, -23, 8, -8];
  // Left without a closing Z: the fill still closes across the top at -110, but the outline does
  // not, so the leg runs into the chest without a line between them.
  const paw = (x: number) =>
    path(
      `M${x - 20}-110V-20Q${x - 30}-16 ${x - 28} -4Q${x - 26} 3 ${x - 16} 3H${x + 18}Q${x + 30} 2 ${x + 28}-8Q${x + 26}-18 ${x + 18}-20V-110`,
      tone.legs,
      edge,
    );
  // Listed first, the tails lie behind the fox from the front. From behind they have to cover its
  // back, and that rests on the limb's name: arranged gives tail the highest depth.
  return [
    limb("tail", [-20, -50], tails.map((turn) => at(-20, -50, tail, { rotate: turn })).join("")),
    limb(
      "legNear",
      [-70, -30],
      path("M-40-120C-110-110-130-40-110-6Q-106 3-90 3H-20Z", tone.fur, edge),
    ),
    limb("legFar", [74, -20], path("M50-100C104-90 116-40 104-6Q100 3 86 3H40Z", tone.shade, edge)),
    limb(
      "body",
      [4, -40],
      coat(
        look,
        "M-30-220C-64-160-74-80-56-20Q-50 0-30 0H40Q64 0 70-20C84-80 70-160 46-220Z",
        tone.fur,
        front(
          look,
          path(
            "M-50-230L-40-150L-24-160L-14-122L2-140L12-104L26-138L42-122L48-156L64-150L70-230Z",
            tone.belly,
          ),
        ),
      ),
    ),
    limb("armFar", [46, -100], front(look, paw(48))),
    limb("armNear", [-22, -100], front(look, paw(-22))),
    limb(
      "ears",
      [12, -320],
      path("M-84-290L-104-424Q-44-404-12-340Z", tone.fur, edge) +
        path("M40-340Q74-402 126-420L110-288Z", tone.fur, edge) +
        front(
          look,
          path("M-68-318L-80-392Q-48-376-28-340ZM56-342Q78-378 106-392L94-314Z", tone.detail),
        ),
    ),
    limb(
      "head",
      [12, -200],
      coat(
        look,
        "M10-352C76-352 112-316 116-268C136-256 150-240 164-220C140-212 118-212 104-216C82-190 48-176 20-164C-10-176-52-190-78-216C-94-212-116-212-138-220C-126-242-110-258-92-268C-90-316-58-352 10-352Z",
        tone.fur,
        front(
          look,
          path("M-160-210C-80-260-10-240 22-200C54-240 100-262 180-212L110-140H-90Z", tone.belly) +
            path(
              "M12-360C0-320 6-300 16-284C28-300 34-320 22-360ZM-82-300Q-60-290-50-276M106-300Q90-290 82-276",
              tone.detail,
            ),
        ),
      ) +
        front(
          look,
          path("M8-206Q22-214 36-206Q34-192 22-188Q10-192 8-206Z", ink) +
            line("M0-180Q22-168 44-180", ink, 5),
        ),
    ),
    eyes(look, 22, -256, 46, 1.7),
  ];
}

/** Has carried its stone for so long that nobody can read it any more. */
export function tortoise(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const carved = { ...edge, stroke: tone.deep, opacity: 0.8 };
  const moss = vertical("#B9D86A", "#5C8C2E");
  // Twelve small crosses make up the writing, in three columns and four rows. The one at -40, -374
  // becomes M-49 -374H-31M-40 -382V-364. The rows end at -284, inside the frame that spans -398 to
  // -228.
  const text = [-40, -6, 28]
    .map((x) =>
      [-374, -344, -314, -284]
        .map((y) => `M${x - 9} ${y}H${x + 9}M${x} ${y - 8}V${y + 10}`)
        .join(""),
    )
    .join("");
  // The stone comes before the body because its foot at -210 has to vanish behind the shell, whose
  // top is at -238. The head's joint is 150 ahead of the body's and 70 above it, more than 70 *
  // 0.8 = 56, so from behind the head goes to the back, and its horns with it.
  return [
    limb(
      "tail",
      [-180, -70],
      path("M-160-100C-210-96-240-60-250-20C-214-30-180-30-150-50Z", tone.fur, edge),
    ),
    limb("legFar", [-70, -60], leg(look, -70, -80, 34, tone.shade)),
    limb("armFar", [130, -60], leg(look, 126, -80, 34, tone.shade)),
    limb(
      "load",
      [-20, -220],
      path(
        "M-104-410C-130-430-118-462-90-456C-84-486-44-486-40-462C-24-486 20-488 24-462C34-486 74-482 78-454C104-456 112-424 90-408Z",
        tone.fur,
        edge,
      ) +
        coat(
          look,
          "M-86-210V-404Q-6-440 76-404V-210Z",
          tone.fur,
          rect(-66, -398, 124, 170, 8, "none", carved) +
            line(text, tone.deep, 6, 0.8) +
            line("M80-330L40-300L56-270L30-240", ink, 5),
        ) +
        circle(-6, -436, 16, cinnabar, edge),
    ),
    limb("legNear", [-120, -60], leg(look, -124, -84, 38)),
    limb("armNear", [46, -60], leg(look, 46, -84, 38)),
    limb(
      "body",
      [-20, -70],
      coat(
        look,
        "M-196-90C-196-186-120-238-16-238C90-238 156-186 156-92Q150-62 110-62H-150Q-190-62-196-90Z",
        vertical(tone.dark, tone.deep),
        line(
          "M-90-204L-16-220L58-204L70-140L-16-110L-102-140ZM-90-204L-130-240M58-204L100-240M70-140L190-120M-102-140L-220-120M-16-110V-40",
          tone.light,
          8,
          0.55,
        ) + rect(-220, -96, 400, 50, 0, tone.belly),
      ) +
        path(
          "M-150-200C-130-236-96-230-90-242C-66-252-50-236-30-240C-40-216-60-222-70-206C-86-216-100-196-112-186C-124-196-140-188-150-200Z",
          moss,
          edge,
        ),
    ),
    limb(
      "head",
      [130, -140],
      path(
        "M96-92C90-40 110-20 124-4C132-24 140-24 150-2C160-24 170-26 184-10C196-40 204-70 194-96Z",
        tone.belly,
        edge,
      ) +
        coat(
          look,
          "M146-270C206-270 240-232 238-184C256-164 250-112 216-100C180-84 110-84 84-104C56-126 58-166 68-184C62-234 94-270 146-270Z",
          tone.fur,
          front(look, ellipse(160, -104, 84, 36, tone.belly)) +
            path("M130-290L140-240L158-240L168-290", "none", carved),
        ) +
        path(
          "M92-244C60-262 58-300 80-318C86-290 104-278 122-266ZM206-244C238-262 240-300 218-318C212-290 194-278 176-266Z",
          ivory,
          edge,
        ) +
        front(
          look,
          ellipse(136, -146, 8, 6, ink) +
            ellipse(176, -146, 8, 6, ink) +
            path("M82-118Q156-96 230-118", "none", edge) +
            path("M102-114L110-86L122-110ZM196-110L208-86L216-114Z", "#fff", fine),
        ),
    ),
    eyes(look, 154, -188, 42, 1.7),
  ];
}

/**
 * Its long body is one curve painted several times at falling widths, with arms and head laid over
 * it. The water ends the list, so from the front it covers the body's lower end.
 */
export function dragon(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const water = vertical("#C8F1FF", "#4C9FC7", "#2F7CA6");
  const mane = vertical(tone.detail, tone.dark);
  const fins = { stroke: ink };
  // Feeds five strokes of the body, from 122 down to 34 wide, painted widest first so that borders
  // of the wider ones stay in view. Bending the curve bends fins, back and belly together, while
  // head, arms and joints have to be moved by hand.
  const spine = "M-70-40C-210-70-180-220-70-214C20-208 30-250 20-300";
  // Both antlers in one string, mirrored about x 30 by hand: the tips at -74 and 134 are each 104
  // away from it. A point moved on one side needs its partner moved too.
  const antlers =
    "M-26-398C-32-440-70-446-74-480M-36-430C-60-432-84-424-96-440M86-398C92-440 130-446 134-480M96-430C120-432 144-424 156-440";
  const claw = path(
    "M-14-4C-30 10-34 26-30 40C-20 34-14 26-8 24C-8 36-2 46 6 52C12 40 12 32 12 22C20 28 28 30 38 28C34 12 24-2 12-8Z",
    tone.fur,
    edge,
  );
  // The fins are two dashed strokes with the same period of 40: 22 + 18 and 10 + 30. The offset of
  // -6 starts the coloured dash 6 later, and (22 - 10) / 2 = 6 centres it in the dark one; widths
  // 122 and 108 leave a rim of 7 beside it. The belly asks for butt caps, since round ones would
  // add 17 to both ends of a dash and close its gaps of 7.
  return [
    limb(
      "tail",
      [130, -10],
      coat(
        look,
        "M96 0C140-20 160-60 156-110C150-130 160-150 176-166C184-150 196-146 208-150C204-120 206-100 190-90C196-50 180-10 150 6Z",
        mane,
      ),
    ),
    limb(
      "body",
      [-50, -10],
      at(
        -13,
        -10,
        path(spine, "none", { ...fins, "stroke-width": 122, "stroke-dasharray": "22 18" }) +
          path(spine, "none", {
            ...fins,
            stroke: tone.detail,
            "stroke-width": 108,
            "stroke-dasharray": "10 30",
            "stroke-dashoffset": -6,
          }),
      ) +
        tube(look, spine, 80, tone.dark) +
        line(spine, tone.light, 58) +
        path(spine, "none", {
          ...edge,
          "stroke-width": 34,
          stroke: tone.belly,
          "stroke-dasharray": "15 7",
          "stroke-linecap": "butt",
        }),
    ),
    limb(
      "armFar",
      [10, -214],
      tube(look, "M10-216C60-210 90-200 106-176", 22, tone.dark) + at(112, -168, claw),
    ),
    limb(
      "armNear",
      [-96, -200],
      tube(look, "M-96-204C-84-160-70-140-40-130", 24, tone.dark) + at(-30, -126, claw),
    ),
    limb(
      "ears",
      [30, -380],
      path(
        "M-60-300C-110-300-130-330-140-352C-116-352-108-360-108-372C-130-390-132-420-122-444C-104-428-90-430-80-436C-70-462-50-474-34-470C-30-456-18-448-6-444C4-470 18-482 30-486C42-482 58-470 66-444C78-448 90-456 94-470C110-474 130-460 140-436C150-430 164-428 182-444C192-420 190-390 168-372C168-360 176-352 200-352C190-330 170-300 120-300Z",
        mane,
        edge,
      ) + tube(look, antlers, 14, "#FFE9B0"),
    ),
    limb(
      "head",
      [24, -290],
      coat(
        look,
        "M30-426C96-426 128-388 126-340C152-326 160-290 140-266C110-238 70-234 32-234C-6-234-46-238-74-266C-94-290-90-326-64-340C-68-388-34-426 30-426Z",
        tone.fur,
        front(look, ellipse(38, -256, 102, 44, tone.belly)) +
          line("M30-440V-390M0-440L8-396M60-440L52-396", tone.deep, 8, 0.6),
      ) +
        front(
          look,
          ellipse(16, -296, 9, 7, ink) +
            ellipse(58, -296, 9, 7, ink) +
            path("M-50-268Q36-240 126-268", "none", edge) +
            path("M-30-262L-20-236L-8-256ZM84-256L96-236L106-262Z", "#fff", fine) +
            tube(
              look,
              "M-50-288C-110-280-120-230-170-244M126-288C180-280 190-230 234-250",
              9,
              tone.detail,
            ),
        ),
    ),
    eyes(look, 34, -344, 46, 1.8),
    limb(
      "water",
      [0, 0],
      path(
        "M-200-4C-224-24-216-50-190-50C-186-34-170-30-160-40C-144-64-110-62-96-42C-84-30-70-34-66-50C-44-70-8-60-2-38C12-26 26-32 32-48C56-66 92-56 96-36C110-26 124-34 128-50C156-66 190-48 192-26C206-20 216-28 214-42C240-34 238-6 210 4C90 26-110 26-200-4Z",
        water,
        edge,
      ) + line("M-150-12Q-130-28-110-12M-30-6Q-6-26 16-6M90-10Q110-26 130-10", "#fff", 5),
    ),
  ];
}

/** Only its mouth has ever been seen. */
export function worm(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const sand = vertical("#FFE2A8", "#D8A860", "#A87A40");
  // Builds a ring of triangles round the middle of the mouth at 64, -256. Length is where the tip
  // lies, as a share of rx and ry, so a smaller number gives a longer tooth. The radii are matched
  // by hand to the ellipses painted before the teeth.
  const teeth = (count: number, rx: number, ry: number, length: number) =>
    Array.from({ length: count }, (_, i) => {
      const point = (step: number, reach: number) => {
        // A full turn divided by count, so the teeth stay evenly spaced whatever their number.
        // Step 0 points right, and as y grows downwards the ring runs clockwise.
        const turn = (step * Math.PI * 2) / count;
        return `${Math.round(64 + rx * reach * Math.cos(turn))} ${Math.round(-256 + ry * reach * Math.sin(turn))}`;
      };
      // Base, tip, base. The base covers 0.84 of a step and leaves 0.16 free before the next
      // tooth. With count 14, radii 78 and 72 and length 0.66, the first tooth is M141 -269L115
      // -256L141 -243Z.
      return `M${point(i - 0.42, 1)}L${point(i, length)}L${point(i + 0.42, 1)}Z`;
    }).join("");
  // The outline comes from the caller, while y places the side spikes and the belly patch: with
  // -56 the spikes run from -56 to -24 and the patch is centred on -36. A moved outline needs its
  // y moved too.
  const segment = (d: string, y: number) =>
    coat(
      look,
      d,
      tone.fur,
      path(
        `M-130 ${y}L-96 ${y + 16}L-130 ${y + 32}ZM140 ${y}L104 ${y + 16}L140 ${y + 32}Z`,
        tone.detail,
      ) + front(look, ellipse(24, y + 20, 74, 22, tone.belly)),
    );
  // The name tailEnd keeps the rear in its place in the back view, where arranged would bring a
  // limb named tail to the front. The body's segments go from the lowest up, each overlapping the
  // one before, and the sand comes last to cover the foot.
  return [
    // It stays where it sticks out of the sand, however the body bends or sinks.
    limb(
      "tailEnd",
      [-160, -10],
      coat(
        look,
        "M-196 4C-206-40-200-86-164-116C-150-96-146-60-126 4Z",
        tone.fur,
        line("M-220-60Q-170-40-110-60M-220-30Q-170-10-110-30", tone.deep, 8, 0.5),
      ),
    ),
    limb(
      "body",
      [0, -10],
      segment("M-114-16C-124-44-110-70-96-84Q0-60 110-84C126-62 130-40 122-16Z", -56) +
        segment(
          "M-104-74C-118-114-106-142-92-156Q6-130 108-156C122-140 126-110 112-74Q6-46-104-74Z",
          -120,
        ) +
        segment(
          "M-96-146C-110-186-92-216-70-230Q30-200 118-226C130-210 130-170 112-146Q10-118-96-146Z",
          -190,
        ),
    ),
    limb(
      "head",
      [20, -200],
      path(
        "M-50-350L-96-404L-26-390L-30-452L30-404L62-466L94-402L152-446L146-380L204-388L166-330Z",
        tone.detail,
        edge,
      ) +
        coat(
          look,
          "M50-396C130-400 184-340 182-270C180-196 126-152 60-152C-14-152-78-198-80-272C-82-340-30-392 50-396Z",
          tone.fur,
          line("M-70-330Q-40-370 0-384M-84-280Q-80-300-70-320", tone.light, 8, 0.6),
        ) +
        front(
          look,
          ellipse(64, -256, 94, 88, tone.belly, edge) +
            ellipse(64, -256, 78, 72, "#5A1420", edge) +
            ellipse(64, -256, 44, 40, "#2A0810") +
            path(teeth(14, 78, 72, 0.66), "#FFF8E4", fine) +
            path(teeth(9, 46, 42, 0.5), "#E8D8B8", fine) +
            glow(64, -256, 40, 40, "#FF8B4A", 0.8),
        ),
    ),
    eyes(look, 64, -364, 46, 1.5),
    limb(
      "sand",
      [0, 0],
      path(
        "M-226 2C-224-26-184-34-160-26C-140-54-100-50-84-34C-60-56-20-40 0-30C30-54 70-50 90-32C120-52 160-44 172-24C204-34 234-24 232 2C222 24-216 24-226 2Z",
        sand,
        edge,
      ) + line("M-180-6Q-150-18-120-6M-40-2Q-10-16 20-2M100-6Q130-18 160-6", "#A87A40", 5),
    ),
  ];
}
