// What grows and lives in the palm house. Angles are those of the screen: -90 is up.
import {rnd,each,sin,cos,lerp,pt,mix,tone,lit,M,lin,rad,ACROSS,body,round,path,line,oval,at,stamp,curve,trace,tube,leafPath,leaf} from './shapes.mjs';

export const EMERALD=['#06403E','#0A6A52','#16A068','#5CD080','#C4F4A0'], JUNGLE=['#062A38','#08444A','#0C6458','#1C8C6C','#58BC88'],
  FRESH=['#125440','#2C8844','#62BC48','#A8E05C','#EAFA9C'], WILTED=['#4C4C30','#6C7038','#989848','#C4B45C','#E8D488'];
export const BRASS=['#FFF4B4','#F6C244','#C8822A','#7C4614'], ORCHID=['#FFC8F4','#EC5CC8','#AC2C9C','#6C1668'], PALE=['#FFFFFF','#FFE6F8','#E4A4DC','#A45C9C'],
  VIOLET=['#E4CCFF','#A874F0','#7040C0','#44227C'], MANGO=['#FFF0A0','#FFB030','#EC6C1C','#9C3C14'], SCARLET=['#FF9C88','#F03C48','#B4143C','#700C2C'],
  AZURE=['#A8E8FF','#38A4F0','#2060C8','#163878'], BARK=['#E4B880','#B07C50','#74483C','#462830'];
const key=p=>p[1].slice(1);

// ---------- leaves
// A feathered frond that its own weight bends down.
export const frond=(x,y,length,angle,p,t=.6,weight=1,wide=.24)=>{const k=15,spine=[];
  for(let i=0,a=angle;i<=k;i++){spine.push([x,y,a]);x+=cos(a)*length/k;y+=sin(a)*length/k;a+=cos(a)*weight*(3+i*.5)}
  const side=d=>each(spine.slice(2),([u,v,a],i)=>{const w=a+d*lerp(66,20,i/13);return leafPath(u,v,length*wide*(.5+.56*sin(24+i*11)),w+cos(w)*16*weight+rnd(-4,4),.21)}),up=cos(angle)>0?-1:1;
  return path(side(-up),tone(p,t-.14),tone(p,t-.45),1.4)+path(side(up),tone(p,t+.06),tone(p,t-.36),1.4)+line(curve(spine.filter((_,i)=>i%3==0)),tone(p,t+.3),length/70)};
export const fronds=(x,y,r,p,weight=1)=>each([[-75,.4],[-112,.46],[-20,.32],[-160,.4],[24,.3],[158,.36],[-48,.6],[-134,.74],[-2,.55],[-180,.66],[-94,.76],[56,.58],[122,.68]],([a,t],i)=>frond(x,y,r*(i>9?.72:rnd(.92,1.06)),a+rnd(-5,5),p,t,weight))+each(9,i=>path(leafPath(x,y+4,r*.2,i*40+10,.3),tone(p,.45+i%3*.1),tone(p,.15),1.4));
export const trunk=(f,k,r,m=BARK)=>each(k,(i,t)=>{const [x,y]=f(i/k),[u,v]=f((i+1.15)/k),w=r*lerp(1.1,.74,t);return path(`M${pt([u-w*1.1,v])}L${pt([x-w*.85,y])}q${pt([w*.85,w*.6])} ${pt([w*1.7,0])}L${pt([u+w*1.1,v])}q${pt([-w*1.1,w*.6])} ${pt([-w*2.2,0])}Z`,round(m),m[3],2)});
export const palm=(x,y,high,lean,r,p,m=BARK)=>trunk(t=>[x+lean*t*t,y-high*t],Math.round(high/26),r/13,m)+stamp('palm-'+key(p),()=>fronds(0,0,200,p),x+lean,y-high,r/200);
export const fern=(x,y,k,p=FRESH)=>stamp('fern-'+key(p),()=>each([[-100,.42],[-72,.36],[-128,.55],[-46,.48],[-154,.72],[-22,.6],[-88,.78]],([a,t],i)=>frond(0,0,i>5?72:100,a,p,t,1.15,.2)),x,y,k);
// These three grow from (x, y), upwards when not turned.
export const monstera=(x,y,k,turn,p=EMERALD)=>stamp('monstera-'+key(p),()=>{
  const half='M0-8C14 10 44 6 50-20Q30-20 20-25Q34-30 53-28Q56-40 52-50Q32-40 19-44Q34-52 49-58Q46-70 38-78Q26-62 14-62Q22-72 32-84Q18-98 0-108Z',veins='M0-14L36-10M0-28L42-39M0-46L34-65M0-66L17-86';
  return each([[-1,.72],[1,.48]],([d,t])=>at(0,0,[d,1],path(half,lin([tone(p,t+.1),tone(p,t-.14)]),tone(p,.08),2.2)+line(veins,tone(p,t+.18),1.5)))+line('M0-8V-102',tone(p,.88),2.6)},x,y,k,turn);
export const paddle=(x,y,k,turn,p=FRESH)=>stamp('paddle-'+key(p),()=>line('M0 0V-70',tone(p,.1),8)+path('M0-56C-34-66-40-110-36-136l20 14-19-24C-32-190-10-224 10-236Q0-150 0-56Z',lin([tone(p,.84),tone(p,.54)]),tone(p,.12),2.2)
  +path('M0-56C26-62 36-84 38-104l-18 6 19-17C42-140 40-158 37-172l-16 14 14-24Q28-216 10-236Q0-150 0-56Z',lin([tone(p,.58),tone(p,.28)]),tone(p,.1),2.2)
  +line(each(7,i=>`M${i} ${-68-i*20}q-14-6-${27-i*i/4} -22M${i} ${-68-i*20}q14-4 ${27-i*i/4} -20`),tone(p,.25),1.3,.5)+line('M0 0V-56Q0-150 9-228',tone(p,.9),3.6),x,y,k,turn);
export const fan=(x,y,k,turn,p=EMERALD)=>stamp('fan-'+key(p),()=>line('M0 0V-90',tone(p,.45),4)+each(15,(i,t)=>{const a=lerp(-205,25,t),q=(r,d)=>pt([cos(a+d)*r,-90+sin(a+d)*r]),r=70+12*sin(t*180);
  return path(`M0-90L${q(r*.68,-8.3)}L${q(r,0)}L${q(r*.68,8.3)}Z`,tone(p,.76-t*.26),tone(p,.12),1.5)+path(`M0-90L${q(r,0)}L${q(r*.68,8.3)}Z`,tone(p,.5-t*.22))}),x,y,k,turn);
export const clump=(kind,x,y,k,p)=>kind==monstera?each([[-22,-62,-18],[34,-54,28],[-44,-22,-62],[48,-14,70],[0,-6,-6]],([u,v,a])=>line(`M${pt([x,y])}l${pt([u*k,(v-10)*k])}`,tone(p,.3),4*k)+monstera(x+u*k,y+v*k,k*rnd(.72,.88),a+rnd(-9,9),p))
  :each([[-8,1.1],[24,1],[-38,.92],[52,.78],[-62,.68],[6,.66]],([a,s])=>kind(x,y,k*s,a+rnd(-6,6),p));

// ---------- flowers
export const orchid=(x,y,r,m=ORCHID)=>stamp('orchid-'+key(m),()=>{const edge=mix(m[2],m[3],.55),fill=rad([[0,m[2]],[.3,m[1]],[1,m[0]]],[0,0,25],true);
  return each([0,140,220],a=>at(0,0,1,path('M0 0C-12-8-8-18 0-22C8-18 12-8 0 0Z',lit(m,a?.4:.7),edge,1.3),a))+each([-1,1],d=>at(0,0,[d,1],path('M0 0C4-18 23-16 22-2C22 12 6 12 0 0Z',fill,edge,1.3)+line('M5-2l9-4M5 0l10 2',m[2],.9,.6)))
    +path('M0 0C-9 2-6 9-2 9L0 14 2 9C6 9 9 2 0 0Z',m==ORCHID?'#7C1060':ORCHID[2])+oval(0,.5,3.2,3.2,'#FFE468','#C8822A',.8)},x,y,r/20,rnd(-28,28));
// A stem that rises, bows to the side d and carries its flowers on the bow.
export const spray=(x,y,k,d,m)=>{const f=t=>[x+d*k*(62*t**2.4-8*sin(t*180)),y-k*104*sin(t*122)];
  return line(curve(trace(f)),FRESH[1],3.4*k)+oval(...f(1.07),4*k,5*k,m[1],m[3],1.2)+each([.98,.8,.56,.34],(t,i)=>{const [u,v]=f(t);return orchid(u+(i%2-.5)*8*k,v+(i%2)*7*k,k*(15+i*2),m)})};
export const strelitzia=(x,y,k,d=1)=>stamp('strelitzia',()=>tube('M0 0Q-8-70 0-130',3,FRESH.slice(0,4).reverse())+each([-118,-88,-58],(a,i)=>path(leafPath(4+i*4,-134,52-i*3,a,.24),body(MANGO),MANGO[3],1.6))
  +path(leafPath(14,-134,40,-34,.18),VIOLET[2],VIOLET[3],1.4)+path('M-4-126Q-2-144 58-134Q22-118-4-126Z',lin([SCARLET[1],EMERALD[2]],ACROSS),EMERALD[0],1.6),x,y,[k*d,k]);
export const bromeliad=(x,y,k,m=ORCHID)=>stamp('bromeliad-'+key(m),()=>each([-170,-10,-145,-35,-118,-62,165,15],a=>leaf(0,0,48,a,EMERALD))+each([[-90,50],[-116,38],[-64,38],[-142,28],[-38,28],[-90,26]],([a,l],i)=>path(leafPath(0,-2,l,a,.3),lit(m,.35+i*.09),m[3],1.4)),x,y,k);
export const hibiscus=(x,y,r,m)=>stamp('hibiscus-'+key(m),()=>each(5,i=>at(0,0,1,path('M0 0C-18-8-14-23-3-20C10-26 18-10 0 0Z',rad([[.1,m[3]],[.4,m[1]],[1,m[0]]],[0,0,27],true),m[3],1.2),i*72))+line('M0 0q6-3 9-11','#FFF0C0',2.2)+oval(9,-12,3,3,BRASS[1]),x,y,r/20,rnd(-40,40));
export const bracts=(x,y,r,m=ORCHID)=>stamp('bracts-'+key(m),()=>each([[8,6,.3],[-10,4,.5],[0,-8,.68]],([u,v,t])=>each(3,i=>path(leafPath(u,v,14,i*120+u*7,.8),lit(m,t+i*.05),mix(m[2],m[3],.5),1))+oval(u,v,1.7,1.7,'#FFF6D0')),x,y,r/20,rnd(-30,30));
export const orchids=(f,k,r,ms=[ORCHID,PALE,ORCHID,VIOLET,PALE])=>each(k*3,(i,t)=>leaf(...f(t),r*rnd(1.4,2),i*137.5,EMERALD,rnd(.55,.9)))+each(k,(i,t)=>{const [x,y]=f(t);return orchid(x,y+(i%2-.5)*r*.6,r*rnd(.88,1.12),ms[i%ms.length])});

// ---------- a macaw that sits on (x, y) and looks to the left
export const macaw=(x,y,k,m=SCARLET,band=MANGO,wing=AZURE)=>at(x,y,k,path('M4-8Q22 30 20 62Q4 36-6-4Z',body(wing),wing[3],1.6)+path('M-2-8Q12 24 9 50Q-4 28-9-4Z',body(m),m[3],1.6)
  +path('M-16-52C-20-76 14-78 15-52C24-34 20-6 4 0C-16 2-22-24-16-52Z',body(m),m[3],1.8)+path('M0-40C16-50 28-24 20 12C4 2-8-22 0-40Z',body(wing),wing[3],1.6)+path('M0-40C12-48 22-34 22-18q-4 6-7-1q-4 7-8-1q-5 5-8-3Q-3-32 0-40Z',body(band),band[3],1.2)
  +oval(-7,-56,7.5,8.5,'#FFF8F0')+oval(-6,-57,3,3.4,'#38182C')+oval(-7,-58.4,1.1,1.1,'#FFFFFF')+path('M-14-50q-7 2-5 8q7 2 9-5Z','#58344C')+path('M-14-61C-28-62-30-46-23-40Q-22-50-12-50Z',body(M.cream),M.cream[3],1.4)+line('M-8-2v5M0-1v5',MANGO[2],3.4)+line('M-7-69q6-3 11 0',m[0],2.2));
