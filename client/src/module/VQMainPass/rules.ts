/** The passes of the lands are funds of their own types, which rise with a land's stars. */
const FIRST_TYPE = 300;

/** The land of a fund's type; 0 for a fund that is no land's. */
export const landOfFund = (type: number): number => Math.max(0, type - FIRST_TYPE);

export const fundOfLand = (land: number): number => FIRST_TYPE + land;
