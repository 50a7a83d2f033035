import { clip, component, packages, row } from "../../../engine";
import { caption, icon } from "./VQCommon";

const PACKAGE = "VQEffectWaBao";

/** Dust that bursts from where the shovel strikes. */
packages.add(
  PACKAGE,
  "Effect",
  clip("ui://VQEffectWaBao/Effect", { width: 200, height: 200, touchable: false }),
);

/** One gain, which rises from the ground. */
export const GainLine = component(
  PACKAGE,
  "GainLine",
  row({ gap: 10 }, { m_icon: icon("", 72), m_title: caption("", { fontSize: 40, markup: true }) }),
);
