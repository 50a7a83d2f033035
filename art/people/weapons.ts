/*
 * Builds each weapon once as a finished SVG string in the coordinates of the figure, and joins it
 * to the raised arm. `armed` looks the weapon up and settles by the order of the two strings which
 * one covers the other. Some weapons are drawn straight in figure coordinates; others are drawn
 * around 0, 0 and then moved to the hand, in part with a tilt. The `lantern` entry is the bare
 * staff: the paper lantern is a drawing of its own, whose cord starts at 122, -256, where the
 * staff ends, so the two must be moved together.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../svg";
import type { Look, Weapon } from "./look";
import { fine, line, stroke, tube } from "./puppet";
import { raisedArm } from "./robes";

/**
 * Shared by the sword, the spade, the spear and the tip of the crossbow bolt, so a change here
 * recolours all four. The claw has its own brass.
 */
const steel = vertical("#F1F7F8", "#9DB2BA");
/**
 * A flat colour for the guard of the sword, apart from the shaded `gold` in the brush of the
 * scenes.
 */
const gold = "#FFC53D";
/**
 * For the lantern staff, the spade and the crossbow; spear and cane bring their own colour.
 */
const wood = "#A9672F";

/** The brass claw, pointing up: it sits on the fist until it is shot at its prey. */
export const clawHead =
  [-38, 0, 38]
    .map((rotate) =>
      at(
        0,
        0,
        path("M-8-8L-12-26Q-10-46 10-54Q3-38 8-26L8-8Z", vertical("#FFF3C0", "#E08A12"), fine),
        { rotate },
      ),
    )
    .join("") +
  circle(0, 0, 16, vertical("#FFD35A", "#B4600C"), line) +
  circle(0, 0, 6, "#E24A32", fine);

/** Drawn in the hand at 84, -130. */
export const weapons: Record<Weapon, string> = {
  lantern: tube("M92-6L80-232Q82-262 122-257", wood, 7),
  sword: at(
    84,
    -130,
    path("M-9-18L-8-104L2-122L10-104L9-18Z", steel, line) +
      stroke("M1-26V-100", "#8FA5AE", 4) +
      stroke("M0 0V24", ink, 16) +
      stroke("M0 0V24", "#7A2A1C", 6) +
      rect(-22, -22, 44, 10, 5, gold, fine) +
      stroke("M0 30Q-8 44 0 58", "#E24A32", 7),
    { rotate: 36 },
  ),
  spade:
    tube("M92-6L82-206", wood, 7) +
    path("M56-206L108-210L110-252Q98-288 80-294Q60-284 52-248Z", steel, line) +
    stroke("M81-214L80-268", "#8FA5AE", 5) +
    stroke("M70-196L96-198", "#E24A32", 10),
  crossbow: at(
    92,
    -126,
    tube("M-34 6L54-4", wood, 11) +
      stroke("M26-56Q58-30 56-4Q58 22 32 48", ink, 19) +
      stroke("M26-56Q58-30 56-4Q58 22 32 48", "#C9720F", 8) +
      stroke("M26-56L4 0L32 48", "#F6E7C4", 4) +
      stroke("M2-6L70-14", ink, 12) +
      stroke("M2-6L70-14", "#F1F7F8", 5) +
      path("M70-26L94-16L72-4Z", steel, fine),
  ),
  claw: at(88, -134, rect(-15, 6, 30, 22, 6, "#7A4A26", line) + clawHead, { rotate: 48 }),
  fan: at(
    84,
    -130,
    path("M0 0L-52-68Q0-116 52-68Z", vertical("#FFFBEF", "#F3E4C3"), line) +
      path("M-44-62Q0-102 44-62L52-68Q0-116-52-68Z", "#E24A32", fine) +
      stroke("M0 0L-26-68M0 0V-78M0 0L26-68", "#C98447", 4),
    { rotate: 42 },
  ),
  spear:
    tube("M92-6L80-230", "#A3432F", 7) +
    path("M78-300L95-262L80-230L61-262Z", steel, line) +
    stroke("M66-226Q58-210 64-196M80-224V-192M94-226Q102-210 96-196", "#E24A32", 9),
  cane: tube(
    "M92-6C84-80 100-140 82-206C72-240 108-252 112-226C114-212 98-208 96-220",
    "#8A5A2E",
    9,
  ),
};

/** The lantern without its light. */
export const paperLantern =
  stroke("M122-256V-236", ink, 5) +
  rect(108, -238, 28, 9, 3, "#E08A12", fine) +
  ellipse(122, -206, 25, 27, vertical("#FFE48A", "#FF9A3C"), line) +
  ellipse(122, -206, 11, 20, "#FFF8D6", { opacity: 0.9 }) +
  rect(108, -184, 28, 9, 3, "#E08A12", fine) +
  stroke("M122-174V-158", "#E24A32", 6);

/** It hangs from the staff and swings by itself. */
export const lantern = glow(122, -204, 84, 84, "#FFC45A", 0.85) + paperLantern;

/** The arm with all that it holds turns around the shoulder as one. The claw covers the hand. */
export const armed = (look: Look, weapon: Weapon): string =>
  weapon === "claw" ? raisedArm(look) + weapons[weapon] : weapons[weapon] + raisedArm(look);
