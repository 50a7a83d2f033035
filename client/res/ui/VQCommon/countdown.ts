import { onDark, onPaper, texts } from "../../../../art/parts";
import { type BoxOptions, row } from "../../../../engine";
import type { VQCountdown } from "../../../src/module/kit/VQCountdown";
import { sign, widget } from "./parts";
import { caption, note, noteOnDark } from "./texts";

export interface CountdownLook extends BoxOptions {
  /** What it stands on; "paper" unless told. */
  on?: keyof typeof GROUNDS;
  /** Off: no clock in front of the words. */
  clock?: boolean;
  fontSize?: number;
}

const GROUNDS = {
  paper: [note, onPaper.warning],
  dark: [noteOnDark, onDark.value],
  scene: [caption, onDark.value],
} as const;

/** In the middle of the room that it is given; among `lines`, which stretch it, it begins where they do. */
export const placeWithin = ({ fillX, width, minWidth, grow }: BoxOptions) =>
  fillX || width || minWidth || grow ? "center" : "start";

function declareCountdown({
  on = "paper",
  clock = true,
  fontSize = texts.note.size,
  ...box
}: CountdownLook) {
  const [words] = GROUNDS[on];
  return widget(
    "Countdown",
    row(
      { gap: 10, justify: placeWithin(box), touchable: false, ...box },
      {
        m_icon: sign("clock", fontSize + 12, { visible: clock }),
        m_title: words("", { fontSize, markup: true }),
      },
    ),
  );
}

export const UI_Countdown = declareCountdown({});

/** `words` say where the time stands: "刷新还剩 {time}". */
export const countdown = (words = "{time}", look: CountdownLook = {}) =>
  declareCountdown(look)
    .as<VQCountdown>()
    .with({ words, timeColor: GROUNDS[look.on ?? "paper"][1] });
