/*
 * Builds eight landscapes as SVG markup, each from a function without parameters that joins its
 * layers with +. SVG paints in document order, so the order of the terms is the depth: the sky
 * comes first, then far shapes, then near ones, and moving a term changes what hides what. The sky
 * runs from -120 to 604, and most grounds and walls end at 600 or a little below it. Parts drawn
 * around their own origin, such as the hut and the isle, are set in place by at and scatter.
 * Callers reach the landscapes through the table at the end, and the functions share only
 * constants.
 */
import { at, circle, glow, ink, path, rect, vertical } from "../../svg";
import { dots, fine, gold, inked, line, rod, stone } from "../brush";
import { type Land, lands } from "../lands";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { clouds, column, grains, lantern, masonry, ridge, roof, scatter, pines } from "./scenery";

/** What one sees at the far end of each land: 1080 wide, from the top of the screen down to 600. */

const sky = (...colours: string[]): string => rect(0, -120, 1080, 724, 0, vertical(...colours));

/** Lanterns on a rope that sags between two points. */
const garland = (from: number, to: number, y: number, rope: string): string => {
  // These are points on the rope's own curve. Its control point lies midway in x, so x grows
  // evenly with part, and 180 below y, so the sag is 2 * 180 * part * (1 - part), the same as 4 *
  // 90 * part * (1 - part). The last 40 lets the lamp hang under the rope. For garland(92, 988,
  // 150), part 0.14 gives x 217.4 and y 150 + 43.3 + 40 = 233.3. The parts mirror each other
  // around 0.5, so the lamps hang in level pairs.
  const lamps = [0.14, 0.32, 0.68, 0.86].map((part): [number, number, number] => [
    from + part * (to - from),
    y + 4 * 90 * part * (1 - part) + 40,
    0.95,
  ]);
  // A quadratic curve reaches only half way to its control point, so 180 here makes a sag of 90 in
  // the middle. Change it together with the 90 above, or the lamps leave the rope. The rope comes
  // first so that the lanterns cover it.
  return (
    line(`M${from} ${y}Q${(from + to) / 2} ${y + 180} ${to} ${y}`, rope, 7) +
    scatter(lantern, lamps)
  );
};

/**
 * Shared by the columns of the tomb and the river only; the weapon hall takes its lacquer from the
 * brush module, so a change here does not reach it.
 */
const lacquer = vertical("#D2583A", "#7A2A1A");

/**
 * The two light entries of the masonry have the same x as the torches, 190 and 890, so move them
 * together. The dark layer fades from full at -120 to nothing at 300; at 60, where the wall
 * begins, it still has 1 - 180 / 420, about 57 percent, which softens the wall's upper edge. The
 * medallion is drawn around its own centre and moved to 540, 424. Its twelve ticks stand 30
 * degrees apart and run from radius 122 to 98, inside the ring of 128. The columns come last and
 * stand in front.
 */
const tombVista = (): string =>
  sky("#0A1A26", "#123042", "#24566C") +
  masonry([-20, 60, 1120, 540], [124, 66], lands.tomb.stone, [
    { x: 190, y: 380, reach: 340 },
    { x: 890, y: 380, reach: 340 },
  ]) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 1], [1, "#050D14", 0])) +
  at(
    540,
    424,
    circle(0, 0, 150, vertical("#3A7488", "#173E52"), inked) +
      circle(0, 0, 128, "none", { stroke: "#E9B64A", "stroke-width": 5, opacity: 0.8 }) +
      line(
        "M0-122V-98M61-106L49-85M106-61L85-49M122 0H98M106 61L85 49M61 106L49 85M0 122V98M-61 106L-49 85M-106 61L-85 49M-122 0H-98M-106-61L-85-49M-61-106L-49-85",
        "#E9B64A",
        6,
        { opacity: 0.7 },
      ) +
      path("M-66-36L-38-14H38L66-36L56 20C48 52 22 62 0 62S-48 52-56 20Z", stone, inked) +
      path(
        "M-40 0L-8 10Q-12 24-26 20Q-38 16-40 0ZM40 0L8 10Q12 24 26 20Q38 16 40 0Z",
        "#FFD24A",
        fine,
      ) +
      line("M-20 40H20M-10 40v8M10 40v8", ink, 6),
  ) +
  scatter(tomb.torch.draw(), [
    [190, 400, 1.5],
    [890, 400, 1.5],
  ]) +
  column(44, 120, 606, lacquer) +
  column(1036, 120, 606, lacquer);

/**
 * Depth comes from order and tone: the glow lies behind the far trunks, whose opacity of 0.75 lets
 * it shine through, and the darker trunks, the ridge and the ruins follow. The leaf crowns come
 * after the broken towers and their roofs, so they grow over them. The wide canopy is closed along
 * -120, flush with the top of the sky, and is painted late to hang over all that stands behind it.
 * The fern and the mushrooms are last, at the very front.
 */
const forestVista = (): string =>
  sky("#0C2E38", "#1F6A66", "#7FB98A", "#E8E0A0") +
  glow(560, 440, 420, 320, "#FFF2B4", 0.8) +
  path(
    "M60 600V60H104V600ZM220 600V100H250V600ZM392 600V160H414V600ZM700 600V140H724V600ZM842 600V60H880V600ZM980 600V90H1010V600Z",
    "#3F8A78",
    { opacity: 0.75 },
  ) +
  path(
    "M0 600V-120H70Q52 200 96 600ZM1080 600V-120H1004Q1030 200 980 600ZM150 600Q178 260 150-120H206Q196 260 232 600Z",
    "#154A4A",
  ) +
  ridge("-20 530Q140 470 300 540T640 520T1100 520", 604, "#2C6E5E") +
  path(
    "M330 604V300L352 282L366 300V250H430V604ZM660 604V270H724V320L742 306L754 340V604Z",
    stone,
    inked,
  ) +
  path(
    "M300 262L312 206H560L586 232L640 214L766 222L780 274H640L612 262L588 284L540 262Z",
    vertical("#A9D0D8", "#4E8AA0"),
    inked,
  ) +
  line(
    "M330 360H430M330 430H430M330 500H430M380 300V360M360 430V500M400 360V430M660 350H754M660 420H754M660 500H754M700 270V350M720 420V500",
    "#1F4A5E",
    5,
    { opacity: 0.6 },
  ) +
  path(
    "M296 262Q330 232 380 250Q420 210 470 236Q520 220 540 262Q520 290 496 266Q470 310 448 270Q420 340 396 272Q360 330 344 280Q312 300 296 262ZM660 262Q700 216 740 240Q790 240 780 280Q764 330 748 284Q720 350 706 286Q680 310 660 262Z",
    vertical("#8FCB6A", "#3F8F5A"),
    inked,
  ) +
  path(
    "M0-120H1080V120Q1020 190 960 130Q900 210 820 140Q740 200 680 120Q600 170 520 110Q430 180 350 120Q270 200 200 140Q120 210 60 130Q20 170 0 130Z",
    vertical("#0A2A30", "#1F5F50"),
  ) +
  line("M120 150V260M820 150V300M980 140V230M620 130V190", "#2F7A5A", 6) +
  at(208, 606, nature.fern.draw(), { scale: 1.7 }) +
  at(866, 606, nature.mushrooms.draw(), { scale: 1.4 });

/**
 * The wider, faint disc makes a halo around the sun. The courses on the great tower are separate
 * lines whose ends follow its slanting sides: at 370 the left side is at 396 - 24 * 40 / 230,
 * about 392, where the first course starts. Reshape the tower and they must be moved too. The slim
 * side towers end at 560, but the sand rises to about 510 there and buries their feet, so it has
 * to come after them. A scale pair with a negative first number mirrors a palm.
 */
const desertVista = (): string =>
  sky("#1D3A58", "#7A5470", "#E08A5A", "#FFD58A") +
  circle(540, 380, 176, "#FFE9B4", { opacity: 0.3 }) +
  circle(540, 380, 136, vertical("#FFF6D8", "#FFC878")) +
  path(
    "M0 520V420H60V380H110V430H150V350Q190 290 230 350V440H280V396H330V470H760V410H800V360Q850 290 900 360V420H950V370H1000V430H1080V520Z",
    "#A85F58",
    { opacity: 0.8 },
  ) +
  path("M372 560L396 330H470V296H610V330H684L708 560Z", vertical("#F0B46A", "#A8603E"), inked) +
  path("M392 370H688M384 430H696M378 490H702", "none", { stroke: "#8A4A34", "stroke-width": 6 }) +
  path("M470 296Q476 226 540 206Q604 226 610 296Z", vertical("#8FE0D0", "#2F8F88"), inked) +
  path("M532 206V176H548V206Z", gold, fine) +
  path("M496 560V470Q496 420 540 408Q584 420 584 470V560Z", vertical("#FFF0B8", "#FF9A4A"), inked) +
  line("M420 350l14 14l14-14l14 14M618 350l14 14l14-14l14 14", "#3FAFA4", 7) +
  path(
    "M170 560V330L200 300L230 330V560ZM850 560V330L880 300L910 330V560Z",
    vertical("#E8A862", "#9A5638"),
    inked,
  ) +
  dots("200 360, 880 360", 13, "#FFE08A", fine) +
  path(
    "M-20 610V540C100 480 260 500 400 566C560 566 660 540 760 530C900 500 1000 500 1100 540V610Z",
    vertical("#F2C27A", "#C9824A"),
    inked,
  ) +
  scatter(nature.palm.draw(), [
    [90, 566, 1.2],
    [300, 584, 0.75],
    [980, 560, [-1.25, 1.25]],
    [770, 584, [-0.75, 0.75]],
  ]) +
  clouds(
    [
      [200, 200, 0.9],
      [860, 140, 1.1],
    ],
    "#FFD9B0",
    0.5,
  );

/**
 * Grains are strewn twice: once before the ridge, so that the peaks hide them, and once at the
 * very end, so that they fall in front of everything. The three snow caps start at the ridge's own
 * points 330 230, 880 220 and 120 300, and must move with them. The snow on the two roofs is a
 * single path in scene coordinates, centred on 540; it does not follow when a roof is moved or
 * resized. The ground snow covers the foot of the house, and the stone lanterns stand before it.
 */
const snowVista = (): string =>
  sky("#0D2440", "#2A6492", "#8FC4DA", "#E4F4F6") +
  path(
    "M-20 120C200 20 380 200 600 90S940 40 1100 130V180C940 110 800 160 600 170S240 130-20 220Z",
    "#8BF0D0",
    { opacity: 0.28 },
  ) +
  grains(7, 40, [0, -80, 1080, 360], "#EAF6F2", 5, 0.6) +
  ridge(
    "-20 460L120 300L210 400L330 230L470 420L620 300L760 430L880 220L990 360L1100 300",
    604,
    "#5E9ABF",
  ) +
  path(
    "M330 230L270 314L320 300L344 330L392 312ZM880 220L828 300L872 288L902 316L934 290ZM120 300L78 348L118 340L150 352Z",
    "#F4FBFC",
  ) +
  pines([
    [90, 590, 0.9],
    [210, 604, 0.72],
    [870, 604, 0.72],
    [1000, 590, 0.95],
  ]) +
  path("M388 604V430H692V604Z", vertical("#C4604A", "#7A2A1A"), inked) +
  path("M486 604V512Q486 470 540 462Q594 470 594 512V604Z", vertical("#FFF0B8", "#FF9A4A"), inked) +
  line("M430 440V600M650 440V600", "#F0BC4E", 11) +
  at(540, 424, roof(206, 78, vertical("#5E9AB8", "#24587A"))) +
  path("M446 346V310H634V346Z", "#8A2C1C", inked) +
  at(540, 304, roof(146, 70, vertical("#5E9AB8", "#24587A"))) +
  path(
    "M274 436Q360 410 414 344H666Q720 410 806 436Q760 452 730 432Q700 452 660 430Q600 450 540 430Q470 452 430 432Q380 452 350 434Q310 450 274 436ZM336 314Q420 286 462 232H618Q660 286 744 314Q700 330 670 308Q620 326 580 306Q530 324 480 306Q430 328 400 310Q370 326 336 314Z",
    vertical("#FFFFFF", "#D6ECF4"),
    inked,
  ) +
  path(
    "M-20 610V562C80 530 200 540 300 574C460 590 620 590 780 574C880 540 1000 530 1100 556V610Z",
    vertical("#FFFFFF", "#BFDDE8"),
    inked,
  ) +
  scatter(tomb.stoneLantern.draw(), [
    [310, 596, 0.95],
    [770, 596, 0.95],
  ]) +
  grains(12, 30, [0, 100, 1080, 480], "#FFFFFF", 9, 0.75);

/**
 * The pillars of the pavilion are stroked twice along the same path, 27 wide in ink and 15 wide in
 * red, which leaves a dark edge of (27 - 15) / 2 = 6 on each side. The water starts at 544 and is
 * painted after the far ridge, which ends at 560, and the terrace, which ends at 546, so it hides
 * both lower edges. The garland hangs between the inner sides of the columns: 60 + 32 = 92 and
 * 1020 - 32 = 988, so a new column width or place needs new ends for the rope.
 */
const riverVista = (): string =>
  sky("#08283A", "#12606E", "#5FB8A4", "#CFE9B4") +
  circle(540, 300, 190, "#FFF6D8", { opacity: 0.9 }) +
  ridge(
    "-20 420Q90 320 200 400Q300 300 420 420L660 420Q800 290 900 390Q1000 320 1100 410",
    560,
    "#2F8A84",
  ) +
  path("M330 520V380H750V520Z", vertical("#2F8F84", "#155A5E"), inked) +
  line("M372 384V520M456 384V520M624 384V520M708 384V520", ink, 27) +
  line("M372 384V520M456 384V520M624 384V520M708 384V520", "#D2543A", 15) +
  path("M486 520V430H594V520Z", vertical("#FFF0B8", "#FF9A4A"), inked) +
  at(540, 372, roof(276, 84, vertical("#4FC0AC", "#1B6E70"))) +
  path("M420 290V256H660V290Z", "#8A2C1C", inked) +
  at(540, 250, roof(186, 72, vertical("#4FC0AC", "#1B6E70"))) +
  path("M300 520H780V546H300Z", vertical("#A9D0D8", "#4E8AA0"), inked) +
  rect(0, 544, 1080, 60, 0, vertical("#3FA8A8", "#1D6E8A")) +
  line("M0 544H1080", ink, 6) +
  line(
    "M330 566H470M500 562H590M620 568H760M60 574H160M900 572H1010M420 586H520M560 588H680",
    "#CFF4E4",
    5,
    { opacity: 0.6 },
  ) +
  column(60, 60, 604, lacquer, 64) +
  column(1020, 60, 604, lacquer, 64) +
  garland(92, 988, 150, "#8A2C1C") +
  scatter(nature.lotus.draw(), [
    [170, 586, 1.2],
    [300, 596, 0.8],
    [900, 588, 1.15],
    [790, 598, 0.75],
  ]);

/**
 * The lava begins with the same curve as the mountain's top, from 430 230 to 650 230, so the two
 * must be changed together or the crater no longer fits. The glow goes over the cone but under the
 * smoke. For the chains, a solid ink line lies below a dashed one, 16 on and 14 off, and the ink
 * that shows in the gaps parts the links. The chains end at 300, and the braziers use the same x,
 * 300 and 780. The jagged floor comes after the gate and covers its foot.
 */
const volcanoVista = (): string =>
  sky("#14121E", "#3E1E26", "#A83C24", "#FF9A4A") +
  path("M120 604L430 230Q540 190 650 230L960 604Z", vertical("#4A2E3A", "#241822"), inked) +
  path(
    "M430 230Q540 190 650 230Q620 262 596 246Q600 330 570 380Q560 440 590 500H520Q546 430 520 380Q490 330 500 250Q460 262 430 230Z",
    vertical("#FFF0A0", "#FF8A2E", "#D8381A"),
    inked,
  ) +
  glow(540, 200, 260, 160, "#FF8A3C", 0.8) +
  clouds(
    [
      [470, 130, 0.9],
      [610, 70, 1.1],
      [520, 0, 1.3],
    ],
    "#5E3A44",
    0.8,
  ) +
  path(
    "M0 604V180L70 130L130 220L170 360L230 470L250 604ZM1080 604V180L1010 130L950 220L910 360L850 470L830 604Z",
    vertical("#5A4650", "#201A26"),
    inked,
  ) +
  path(
    "M84 200Q96 330 80 604H128Q150 400 120 220ZM996 200Q984 330 1000 604H952Q930 400 960 220Z",
    vertical("#FFE08A", "#FF7A2E", "#C8321A"),
  ) +
  path("M380 604V470H430V440H650V470H700V604Z", vertical("#6C5660", "#2E2430"), inked) +
  path("M470 604V530Q470 490 540 486Q610 490 610 530V604Z", vertical("#FFF0A0", "#FF7A2E"), inked) +
  dots("404 494, 676 494, 404 560, 676 560", 9, "#A9BBC0", fine) +
  line("M300-120V300M780-120V300", ink, 17) +
  line("M300-120V300M780-120V300", "#7E8A96", 9, { "stroke-dasharray": "16 14" }) +
  scatter(tomb.brazier.draw(), [
    [300, 340, 0.9],
    [780, 340, 0.9],
  ]) +
  path(
    "M-20 604V576L140 590L300 570L470 596L640 576L840 592L1100 572V604Z",
    vertical("#6C4A4A", "#3A242A"),
    inked,
  ) +
  grains(5, 26, [60, 60, 960, 500], "#FFC65A", 7, 0.8);

/**
 * Drawn with its middle at x 0 and its foot at y 0, so scaling keeps it standing on its spot. At
 * 545, 576 with scale 1.3 the roof tops out at 576 - 166 * 1.3, about 360. The roof follows the
 * walls and posts because it must cover their upper ends.
 */
const hut =
  path("M-80 0V-92H80V0Z", vertical("#D9A866", "#8E5A30"), inked) +
  path("M-24 0V-62H24V0Z", vertical("#FFE9A0", "#FF9A4A"), inked) +
  line("M-60-90V0M60-90V0", "#6E3A1A", 7) +
  path(
    "M-118-76Q-60-110-26-166H26Q60-110 118-76Q100-62 80-72Q60-60 40-72Q20-60 0-72Q-20-60-40-72Q-60-60-80-72Q-100-62-118-76Z",
    vertical("#F2D488", "#B4843E"),
    inked,
  ) +
  line("M-70-92L-20-156M-24-90L-8-158M24-90L8-158M70-92L20-156", "#8A5E24", 5, { opacity: 0.7 });

/**
 * The front stems lean, and what touches them is placed by hand to suit. At 190 the inner left
 * stem is at 116 - 12 * 416 / 736, about 109, and the inner right one at about 973, so the garland
 * from 110 to 972 seems tied to them. The joint marks shift sideways with height for the same
 * reason. The strip of ground is painted last, to cover the lower ends of the stems at 606.
 */
const bambooVista = (): string =>
  sky("#0C2C36", "#2A6E66", "#9CC48A", "#F6E4A4") +
  circle(720, 250, 96, "#FFF6D8", { opacity: 0.95 }) +
  line(
    "M40 600V0M130 600V40M210 600V-20M330 600V80M440 600V20M600 600V60M700 600V20M800 600V90M900 600V0M1000 600V50",
    "#4F9A84",
    20,
    { opacity: 0.55 },
  ) +
  ridge("-20 500Q200 430 420 500T820 480T1100 500", 604, "#3F8A6A") +
  scatter(hut, [
    [270, 560, 0.92],
    [820, 560, [-0.92, 0.92]],
    [545, 576, 1.3],
  ]) +
  rod("M34 606L50-130M1046 606L1024-130", "#8FBF4A", 30) +
  rod("M116 606L104-130M962 606L982-130", "#6FA84A", 22) +
  line(
    "M24 430h34M28 250h34M30 70h34M104 500h26M100 320h26M96 140h26M1022 430h34M1018 250h34M1014 70h34M950 500h26M956 320h26M962 140h26",
    "#2F6A34",
    7,
  ) +
  path(
    "M60 90Q150 40 230 70Q150 110 60 90ZM60 90Q120 130 130 210Q70 170 60 90ZM1020 130Q930 70 850 100Q930 150 1020 130ZM1020 130Q960 170 950 250Q1010 210 1020 130ZM100 300Q180 270 240 310Q160 340 100 300ZM980 330Q900 300 850 340Q920 370 980 330Z",
    vertical("#A9D86A", "#4F9A4A"),
    inked,
  ) +
  garland(110, 972, 190, "#54402D") +
  path(
    "M-20 610V570C200 550 340 580 540 576S900 550 1100 570V610Z",
    vertical("#8FB45A", "#4F7A3E"),
    inked,
  );

/**
 * The origin lies in the turf, with grass up to about 50 above it and rock down to 130 below, so
 * things placed near the same spot stand on the isle. The grass is painted second, to overlap the
 * flat top of the rock. It is exported, so a change of shape also reaches whoever imports it.
 */
export const isle =
  path(
    "M-150 0Q-130 46-70 60L-30 120L0 84L40 130L70 60Q130 40 150 0Z",
    vertical("#B9A08A", "#6E6A86"),
    inked,
  ) +
  path(
    "M-158-4Q-150-34-90-30Q-40-48 10-34Q70-50 110-30Q160-30 158-4Q120 18 60 8Q0 26-60 8Q-130 18-158-4Z",
    vertical("#A9DC7A", "#5FA050"),
    inked,
  );

/**
 * The round gate is one circle stroked three times at radius 122: 50 wide in ink, 38 in white and
 * 6 in gold, which leaves a dark edge of 6 on both sides and an opening of radius 97. The plinth
 * comes later and covers the lowest part of the ring. The small house ends at 306 + 32 * 0.7,
 * about 328, next to the origin of its isle at 330, so move both together. The rock of the middle
 * isle reaches 500 + 130 * 1.7 = 721, past the lower end of the view, and the last clouds drift
 * over it.
 */
const skyVista = (): string =>
  sky("#2458A0", "#6FB4E0", "#CFEAF0", "#FFE6C0") +
  circle(540, 300, 180, "#FFF9E4", { opacity: 0.85 }) +
  clouds(
    [
      [160, 250, 1.1],
      [930, 190, 1.3],
      [420, 120, 0.7],
    ],
    "#FFFFFF",
    0.6,
  ) +
  scatter(isle, [
    [190, 360, 0.9],
    [890, 330, [-0.95, 0.95]],
    [540, 500, 1.7],
  ]) +
  at(
    890,
    306,
    roof(112, 50, vertical("#FF9A7A", "#C23A24"), "#7E1A0F") + path("M-52 32H52V4H-52Z", "#FFF3D6"),
    { scale: 0.7 },
  ) +
  circle(540, 340, 122, "none", { stroke: ink, "stroke-width": 50 }) +
  circle(540, 340, 122, "none", { stroke: "#F4F0E6", "stroke-width": 38 }) +
  circle(540, 340, 122, "none", { stroke: "#F0BC4E", "stroke-width": 6 }) +
  path("M404 486H676L700 446H380Z", vertical("#FFFFFF", "#B9CFE0"), inked) +
  scatter(nature.blossomTree.draw(), [
    [160, 340, 0.8],
    [370, 468, 0.9],
    [724, 468, [-0.9, 0.9]],
  ]) +
  line("M640 150q22-20 44 0q22-20 44 0M760 100q16-14 32 0q16-14 32 0", "#FFFFFF", 8) +
  clouds(
    [
      [60, 600, 1.8],
      [360, 624, 1.7],
      [700, 620, 1.8],
      [1030, 600, 1.8],
    ],
    "#FFFFFF",
    1,
  );

/**
 * Holds functions and not finished strings, so a landscape is put together only when it is asked
 * for, and anew on each call. The Record type makes the compiler demand an entry for every Land.
 */
export const vistas: Record<Land, () => string> = {
  tomb: tombVista,
  forest: forestVista,
  desert: desertVista,
  snow: snowVista,
  river: riverVista,
  volcano: volcanoVista,
  bamboo: bambooVista,
  sky: skyVista,
};
