import './Beneath.css';

export const Beneath: typeof import('./Beneath').Beneath = ({ covered, children }) => (
  <div inert={covered} style={{ display: 'contents' }}>
    {children}
  </div>
);
