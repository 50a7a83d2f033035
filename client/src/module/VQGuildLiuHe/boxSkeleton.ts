/*
 * Joins the box skeleton's path to the shared spine folder.
 */
import { VQResUrlEm } from "../../VQDefines";

export const BOX_SKELETON = `${VQResUrlEm.slgSpine}jiguanliuhe/dz_a_liuhebaoxiang`;
