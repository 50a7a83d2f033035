import type { VQMaterialSetTbl } from "../../tbl";

/** The piles are drawn at the size of a room's props. */
export const PILE_SCALE = 2.6;

export const spineURL = (file: string): string => `dynamic/uieffect/material/${file}`;

export const landURL = ({ bg }: VQMaterialSetTbl): string => `dynamic/ui/uibg/${bg}.jpg`;
