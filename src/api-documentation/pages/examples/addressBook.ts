/** What the two worked examples send. Their answers stand beside this file, as the server gave them. */

export const fieldUuids = {
  name: '6c1f3a52-8d0b-4e57-9a34-2f0be1c7d845',
  label: '2e8b07c4-f5d9-4a61-b3e7-90d14c6a5f28',
  picture: 'd10c94e6-7ba2-4f35-8c1d-63e5f7082ab9',
};

export const nameKey = `${fieldUuids.name}_text`;
export const labelKey = `${fieldUuids.label}_categories`;
export const pictureKey = `${fieldUuids.picture}_files`;

export const newEntry = { [nameKey]: 'Max Sample', [labelKey]: [2] };
export const attachedPicture = { [pictureKey]: [1] };

export const updatedAfterNoon = {
  groupByElementId: 235,
  filter: {
    AND: {
      TERMS: [
        {
          elementId: 230,
          modus: 'contains',
          negated: false,
          dateType: 10,
          dateFrom: '2018-09-16T12:00:00.000Z',
          dateTo: null,
        },
      ],
    },
  },
};
