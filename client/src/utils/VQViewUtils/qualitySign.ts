/** The badge of a quality. */
import { type Controller, itemURL, type UIObject } from "../../../../engine";
import { getQualitySignC1, VQQualityTbl } from "../../tbl/globals";

export interface QualitySign {
  m_c1: Controller;
  m_qualityIcon: UIObject;
  m_plusNum: UIObject;
}

/** A quality of 302 is grade 3 with plus level 2. */
export function showQualitySign(sign: QualitySign, quality: unknown, isSp = false): void {
  // Anything but a number with a row counts as no quality: page 0 and both icons emptied.
  const code = typeof quality === "number" && VQQualityTbl.getCfg(quality) ? quality : undefined;
  const grade = code === undefined ? 0 : VQQualityTbl.getRealQuality(code);
  // Below 100 there is no plus part; without the test a plain 5 would read as plus 5. 302 gives 2
  // and the picture qualitysign_a_3_2, 300 gives 0 and no plus picture.
  const plus = code !== undefined && code >= 100 ? code % 100 : 0;
  const picture = itemURL("VQCommon", `qualitysign_${isSp ? "b" : "a"}_${grade}`);
  sign.m_c1.selectedIndex = code === undefined ? 0 : getQualitySignC1(code);
  sign.m_qualityIcon.icon = grade ? picture : "";
  sign.m_plusNum.icon = plus ? `${picture}_${plus}` : "";
}

/** A pet's badge. */
export function showQualitySign4(sign: QualitySign, petQuality: number): void {
  showQualitySign(sign, petQuality);
}
